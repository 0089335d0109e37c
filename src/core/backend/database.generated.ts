// Written by "npm run generate" from supabase/migrations. Do not edit.

export type Json = string | number | boolean | null | { [key: string]: Json | undefined } | Json[];

export type Database = {
  // Allows to automatically instantiate createClient with right options
  // instead of createClient<Database, { PostgrestVersion: 'XX' }>(URL, KEY)
  __InternalSupabase: {
    PostgrestVersion: '12';
  };
  public: {
    Tables: {
      matches: {
        Row: {
          city_key: string | null;
          city_name: string | null;
          created_at: string;
          id: string;
          kickoff_at: string | null;
          match_number: number | null;
          round_name: string | null;
          source_name: string | null;
          status: string;
          team_a_id: string | null;
          team_b_id: string | null;
          team1_name: string | null;
          team2_name: string | null;
        };
        Insert: {
          city_key?: string | null;
          city_name?: string | null;
          created_at?: string;
          id?: string;
          kickoff_at?: string | null;
          match_number?: number | null;
          round_name?: string | null;
          source_name?: string | null;
          status?: string;
          team_a_id?: string | null;
          team_b_id?: string | null;
          team1_name?: string | null;
          team2_name?: string | null;
        };
        Update: {
          city_key?: string | null;
          city_name?: string | null;
          created_at?: string;
          id?: string;
          kickoff_at?: string | null;
          match_number?: number | null;
          round_name?: string | null;
          source_name?: string | null;
          status?: string;
          team_a_id?: string | null;
          team_b_id?: string | null;
          team1_name?: string | null;
          team2_name?: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'matches_team_a_id_fkey';
            columns: ['team_a_id'];
            isOneToOne: false;
            referencedRelation: 'teams';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'matches_team_b_id_fkey';
            columns: ['team_b_id'];
            isOneToOne: false;
            referencedRelation: 'teams';
            referencedColumns: ['id'];
          },
        ];
      };
      sports_games: {
        Row: {
          away_score: number | null;
          away_team_id: string;
          broadcast_networks: string[];
          city_key: string | null;
          competition_type: string | null;
          home_score: number | null;
          home_team_id: string;
          id: string;
          last_synced_at: string | null;
          league_key: string;
          live_status_detail: string | null;
          live_updated_at: string | null;
          round: string | null;
          start_time_tbd: boolean;
          starts_at: string;
          status: string;
          venue_id: string | null;
          venue_name: string | null;
          week: number | null;
        };
        Insert: {
          away_score?: number | null;
          away_team_id: string;
          broadcast_networks?: string[];
          city_key?: string | null;
          competition_type?: string | null;
          home_score?: number | null;
          home_team_id: string;
          id?: string;
          last_synced_at?: string | null;
          league_key: string;
          live_status_detail?: string | null;
          live_updated_at?: string | null;
          round?: string | null;
          start_time_tbd?: boolean;
          starts_at: string;
          status?: string;
          venue_id?: string | null;
          venue_name?: string | null;
          week?: number | null;
        };
        Update: {
          away_score?: number | null;
          away_team_id?: string;
          broadcast_networks?: string[];
          city_key?: string | null;
          competition_type?: string | null;
          home_score?: number | null;
          home_team_id?: string;
          id?: string;
          last_synced_at?: string | null;
          league_key?: string;
          live_status_detail?: string | null;
          live_updated_at?: string | null;
          round?: string | null;
          start_time_tbd?: boolean;
          starts_at?: string;
          status?: string;
          venue_id?: string | null;
          venue_name?: string | null;
          week?: number | null;
        };
        Relationships: [
          {
            foreignKeyName: 'sports_games_away_team_id_fkey';
            columns: ['away_team_id'];
            isOneToOne: false;
            referencedRelation: 'sports_teams';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'sports_games_home_team_id_fkey';
            columns: ['home_team_id'];
            isOneToOne: false;
            referencedRelation: 'sports_teams';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'sports_games_league_key_fkey';
            columns: ['league_key'];
            isOneToOne: false;
            referencedRelation: 'sports_leagues';
            referencedColumns: ['key'];
          },
          {
            foreignKeyName: 'sports_games_venue_id_fkey';
            columns: ['venue_id'];
            isOneToOne: false;
            referencedRelation: 'sports_venues';
            referencedColumns: ['id'];
          },
        ];
      };
      sports_leagues: {
        Row: {
          key: string;
          name: string;
          sport: string;
        };
        Insert: {
          key: string;
          name: string;
          sport: string;
        };
        Update: {
          key?: string;
          name?: string;
          sport?: string;
        };
        Relationships: [];
      };
      sports_teams: {
        Row: {
          abbreviation: string | null;
          city_key: string | null;
          city_name: string | null;
          country_code: string | null;
          id: string;
          league_key: string;
          name: string;
        };
        Insert: {
          abbreviation?: string | null;
          city_key?: string | null;
          city_name?: string | null;
          country_code?: string | null;
          id?: string;
          league_key: string;
          name: string;
        };
        Update: {
          abbreviation?: string | null;
          city_key?: string | null;
          city_name?: string | null;
          country_code?: string | null;
          id?: string;
          league_key?: string;
          name?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'sports_teams_league_key_fkey';
            columns: ['league_key'];
            isOneToOne: false;
            referencedRelation: 'sports_leagues';
            referencedColumns: ['key'];
          },
        ];
      };
      sports_venues: {
        Row: {
          city_key: string | null;
          city_name: string | null;
          id: string;
          name: string;
        };
        Insert: {
          city_key?: string | null;
          city_name?: string | null;
          id?: string;
          name: string;
        };
        Update: {
          city_key?: string | null;
          city_name?: string | null;
          id?: string;
          name?: string;
        };
        Relationships: [];
      };
      teams: {
        Row: {
          code: string | null;
          confederation: string | null;
          created_at: string;
          display_name: string | null;
          fifa_code: string | null;
          flag_emoji: string | null;
          id: string;
          is_world_cup_team: boolean;
          name: string;
          region: string | null;
          sort_order: number | null;
        };
        Insert: {
          code?: string | null;
          confederation?: string | null;
          created_at?: string;
          display_name?: string | null;
          fifa_code?: string | null;
          flag_emoji?: string | null;
          id?: string;
          is_world_cup_team?: boolean;
          name: string;
          region?: string | null;
          sort_order?: number | null;
        };
        Update: {
          code?: string | null;
          confederation?: string | null;
          created_at?: string;
          display_name?: string | null;
          fifa_code?: string | null;
          flag_emoji?: string | null;
          id?: string;
          is_world_cup_team?: boolean;
          name?: string;
          region?: string | null;
          sort_order?: number | null;
        };
        Relationships: [];
      };
    };
    Views: {
      [_ in never]: never;
    };
    Functions: {
      [_ in never]: never;
    };
    Enums: {
      [_ in never]: never;
    };
    CompositeTypes: {
      [_ in never]: never;
    };
  };
};

type DatabaseWithoutInternals = Omit<Database, '__InternalSupabase'>;

type DefaultSchema = DatabaseWithoutInternals[Extract<keyof Database, 'public'>];

export type Tables<
  DefaultSchemaTableNameOrOptions extends
    | keyof (DefaultSchema['Tables'] & DefaultSchema['Views'])
    | { schema: keyof DatabaseWithoutInternals },
  TableName extends (DefaultSchemaTableNameOrOptions extends {
    schema: keyof DatabaseWithoutInternals;
  }
    ? keyof (DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions['schema']]['Tables'] &
        DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions['schema']]['Views'])
    : never) = never,
> = DefaultSchemaTableNameOrOptions extends { schema: keyof DatabaseWithoutInternals }
  ? (DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions['schema']]['Tables'] &
      DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions['schema']]['Views'])[TableName] extends {
      Row: infer R;
    }
    ? R
    : never
  : DefaultSchemaTableNameOrOptions extends keyof (DefaultSchema['Tables'] & DefaultSchema['Views'])
    ? (DefaultSchema['Tables'] & DefaultSchema['Views'])[DefaultSchemaTableNameOrOptions] extends {
        Row: infer R;
      }
      ? R
      : never
    : never;

export type TablesInsert<
  DefaultSchemaTableNameOrOptions extends
    | keyof DefaultSchema['Tables']
    | { schema: keyof DatabaseWithoutInternals },
  TableName extends (DefaultSchemaTableNameOrOptions extends {
    schema: keyof DatabaseWithoutInternals;
  }
    ? keyof DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions['schema']]['Tables']
    : never) = never,
> = DefaultSchemaTableNameOrOptions extends { schema: keyof DatabaseWithoutInternals }
  ? DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions['schema']]['Tables'][TableName] extends {
      Insert: infer I;
    }
    ? I
    : never
  : DefaultSchemaTableNameOrOptions extends keyof DefaultSchema['Tables']
    ? DefaultSchema['Tables'][DefaultSchemaTableNameOrOptions] extends {
        Insert: infer I;
      }
      ? I
      : never
    : never;

export type TablesUpdate<
  DefaultSchemaTableNameOrOptions extends
    | keyof DefaultSchema['Tables']
    | { schema: keyof DatabaseWithoutInternals },
  TableName extends (DefaultSchemaTableNameOrOptions extends {
    schema: keyof DatabaseWithoutInternals;
  }
    ? keyof DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions['schema']]['Tables']
    : never) = never,
> = DefaultSchemaTableNameOrOptions extends { schema: keyof DatabaseWithoutInternals }
  ? DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions['schema']]['Tables'][TableName] extends {
      Update: infer U;
    }
    ? U
    : never
  : DefaultSchemaTableNameOrOptions extends keyof DefaultSchema['Tables']
    ? DefaultSchema['Tables'][DefaultSchemaTableNameOrOptions] extends {
        Update: infer U;
      }
      ? U
      : never
    : never;

export type Enums<
  DefaultSchemaEnumNameOrOptions extends
    | keyof DefaultSchema['Enums']
    | { schema: keyof DatabaseWithoutInternals },
  EnumName extends (DefaultSchemaEnumNameOrOptions extends {
    schema: keyof DatabaseWithoutInternals;
  }
    ? keyof DatabaseWithoutInternals[DefaultSchemaEnumNameOrOptions['schema']]['Enums']
    : never) = never,
> = DefaultSchemaEnumNameOrOptions extends { schema: keyof DatabaseWithoutInternals }
  ? DatabaseWithoutInternals[DefaultSchemaEnumNameOrOptions['schema']]['Enums'][EnumName]
  : DefaultSchemaEnumNameOrOptions extends keyof DefaultSchema['Enums']
    ? DefaultSchema['Enums'][DefaultSchemaEnumNameOrOptions]
    : never;

export type CompositeTypes<
  PublicCompositeTypeNameOrOptions extends
    | keyof DefaultSchema['CompositeTypes']
    | { schema: keyof DatabaseWithoutInternals },
  CompositeTypeName extends (PublicCompositeTypeNameOrOptions extends {
    schema: keyof DatabaseWithoutInternals;
  }
    ? keyof DatabaseWithoutInternals[PublicCompositeTypeNameOrOptions['schema']]['CompositeTypes']
    : never) = never,
> = PublicCompositeTypeNameOrOptions extends { schema: keyof DatabaseWithoutInternals }
  ? DatabaseWithoutInternals[PublicCompositeTypeNameOrOptions['schema']]['CompositeTypes'][CompositeTypeName]
  : PublicCompositeTypeNameOrOptions extends keyof DefaultSchema['CompositeTypes']
    ? DefaultSchema['CompositeTypes'][PublicCompositeTypeNameOrOptions]
    : never;

export const Constants = {
  public: {
    Enums: {},
  },
} as const;
