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
      fan_passports: {
        Row: {
          created_at: string;
          culture_tags: string[];
          fan_energy_anonymous: boolean;
          fan_energy_enabled: boolean;
          followed_tribes: string[];
          home_city: string | null;
          home_city_key: string | null;
          home_city_label: string | null;
          home_city_name: string | null;
          home_country: string | null;
          home_lat: number | null;
          home_lng: number | null;
          home_state: string | null;
          interest_cluster_ids: string[];
          interest_clusters: string[];
          languages: string[];
          primary_language: string | null;
          travel_city: string | null;
          travel_city_key: string | null;
          travel_city_name: string | null;
          travel_client_mutation_id: string | null;
          travel_country: string | null;
          travel_lat: number | null;
          travel_lng: number | null;
          travel_mode_enabled: boolean;
          travel_revision: number;
          travel_start_date: string | null;
          travel_state: string | null;
          travel_timezone: string | null;
          travel_until: string | null;
          up_for_random: boolean;
          updated_at: string;
          user_id: string;
          vibe_tags: string[];
          world_cup_mode_enabled: boolean;
          world_cup_teams: string[];
        };
        Insert: {
          created_at?: string;
          culture_tags?: string[];
          fan_energy_anonymous?: boolean;
          fan_energy_enabled?: boolean;
          followed_tribes?: string[];
          home_city?: string | null;
          home_city_key?: string | null;
          home_city_label?: string | null;
          home_city_name?: string | null;
          home_country?: string | null;
          home_lat?: number | null;
          home_lng?: number | null;
          home_state?: string | null;
          interest_cluster_ids?: string[];
          interest_clusters?: string[];
          languages?: string[];
          primary_language?: string | null;
          travel_city?: string | null;
          travel_city_key?: string | null;
          travel_city_name?: string | null;
          travel_client_mutation_id?: string | null;
          travel_country?: string | null;
          travel_lat?: number | null;
          travel_lng?: number | null;
          travel_mode_enabled?: boolean;
          travel_revision?: number;
          travel_start_date?: string | null;
          travel_state?: string | null;
          travel_timezone?: string | null;
          travel_until?: string | null;
          up_for_random?: boolean;
          updated_at?: string;
          user_id: string;
          vibe_tags?: string[];
          world_cup_mode_enabled?: boolean;
          world_cup_teams?: string[];
        };
        Update: {
          created_at?: string;
          culture_tags?: string[];
          fan_energy_anonymous?: boolean;
          fan_energy_enabled?: boolean;
          followed_tribes?: string[];
          home_city?: string | null;
          home_city_key?: string | null;
          home_city_label?: string | null;
          home_city_name?: string | null;
          home_country?: string | null;
          home_lat?: number | null;
          home_lng?: number | null;
          home_state?: string | null;
          interest_cluster_ids?: string[];
          interest_clusters?: string[];
          languages?: string[];
          primary_language?: string | null;
          travel_city?: string | null;
          travel_city_key?: string | null;
          travel_city_name?: string | null;
          travel_client_mutation_id?: string | null;
          travel_country?: string | null;
          travel_lat?: number | null;
          travel_lng?: number | null;
          travel_mode_enabled?: boolean;
          travel_revision?: number;
          travel_start_date?: string | null;
          travel_state?: string | null;
          travel_timezone?: string | null;
          travel_until?: string | null;
          up_for_random?: boolean;
          updated_at?: string;
          user_id?: string;
          vibe_tags?: string[];
          world_cup_mode_enabled?: boolean;
          world_cup_teams?: string[];
        };
        Relationships: [];
      };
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
      profile_reports: {
        Row: {
          created_at: string;
          id: string;
          reason: string;
          reported_user_id: string;
          reporter_id: string | null;
          status: string;
        };
        Insert: {
          created_at?: string;
          id?: string;
          reason: string;
          reported_user_id: string;
          reporter_id?: string | null;
          status?: string;
        };
        Update: {
          created_at?: string;
          id?: string;
          reason?: string;
          reported_user_id?: string;
          reporter_id?: string | null;
          status?: string;
        };
        Relationships: [];
      };
      profiles: {
        Row: {
          allows_short_username: boolean;
          avatar_url: string | null;
          bio: string | null;
          cover_url: string | null;
          created_at: string;
          direct_message_audience: string;
          display_name: string | null;
          home_city: string | null;
          id: string;
          instagram_handle: string | null;
          is_contact_discoverable: boolean;
          is_discoverable: boolean;
          is_verified: boolean;
          onboarding_completed: boolean;
          onboarding_step: number | null;
          preferred_language: string | null;
          privacy_visibility: string;
          pronouns: string | null;
          role: string;
          selected_city: string | null;
          show_city: boolean;
          show_links: boolean;
          social_graph_audience: string;
          updated_at: string;
          username: string | null;
          verification_type: string | null;
          verified_at: string | null;
          verified_reason: string | null;
          website_url: string | null;
        };
        Insert: {
          allows_short_username?: boolean;
          avatar_url?: string | null;
          bio?: string | null;
          cover_url?: string | null;
          created_at?: string;
          direct_message_audience?: string;
          display_name?: string | null;
          home_city?: string | null;
          id: string;
          instagram_handle?: string | null;
          is_contact_discoverable?: boolean;
          is_discoverable?: boolean;
          is_verified?: boolean;
          onboarding_completed?: boolean;
          onboarding_step?: number | null;
          preferred_language?: string | null;
          privacy_visibility?: string;
          pronouns?: string | null;
          role?: string;
          selected_city?: string | null;
          show_city?: boolean;
          show_links?: boolean;
          social_graph_audience?: string;
          updated_at?: string;
          username?: string | null;
          verification_type?: string | null;
          verified_at?: string | null;
          verified_reason?: string | null;
          website_url?: string | null;
        };
        Update: {
          allows_short_username?: boolean;
          avatar_url?: string | null;
          bio?: string | null;
          cover_url?: string | null;
          created_at?: string;
          direct_message_audience?: string;
          display_name?: string | null;
          home_city?: string | null;
          id?: string;
          instagram_handle?: string | null;
          is_contact_discoverable?: boolean;
          is_discoverable?: boolean;
          is_verified?: boolean;
          onboarding_completed?: boolean;
          onboarding_step?: number | null;
          preferred_language?: string | null;
          privacy_visibility?: string;
          pronouns?: string | null;
          role?: string;
          selected_city?: string | null;
          show_city?: boolean;
          show_links?: boolean;
          social_graph_audience?: string;
          updated_at?: string;
          username?: string | null;
          verification_type?: string | null;
          verified_at?: string | null;
          verified_reason?: string | null;
          website_url?: string | null;
        };
        Relationships: [];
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
      user_blocks: {
        Row: {
          blocked_id: string;
          blocker_id: string;
          created_at: string;
        };
        Insert: {
          blocked_id: string;
          blocker_id: string;
          created_at?: string;
        };
        Update: {
          blocked_id?: string;
          blocker_id?: string;
          created_at?: string;
        };
        Relationships: [];
      };
      user_follows: {
        Row: {
          avatar_url: string | null;
          created_at: string;
          display_name: string | null;
          followed_user_id: string | null;
          id: string;
          metadata: NonNullable<Json>;
          subject_key: string;
          subject_type: string;
          user_id: string;
        };
        Insert: {
          avatar_url?: string | null;
          created_at?: string;
          display_name?: string | null;
          followed_user_id?: never;
          id?: string;
          metadata?: NonNullable<Json>;
          subject_key: string;
          subject_type: string;
          user_id: string;
        };
        Update: {
          avatar_url?: string | null;
          created_at?: string;
          display_name?: string | null;
          followed_user_id?: never;
          id?: string;
          metadata?: NonNullable<Json>;
          subject_key?: string;
          subject_type?: string;
          user_id?: string;
        };
        Relationships: [];
      };
      user_mutes: {
        Row: {
          created_at: string;
          mute_highlights: boolean;
          mute_scenes: boolean;
          muted_id: string;
          muter_id: string;
        };
        Insert: {
          created_at?: string;
          mute_highlights?: boolean;
          mute_scenes?: boolean;
          muted_id: string;
          muter_id: string;
        };
        Update: {
          created_at?: string;
          mute_highlights?: boolean;
          mute_scenes?: boolean;
          muted_id?: string;
          muter_id?: string;
        };
        Relationships: [];
      };
    };
    Views: {
      profile_public_cards: {
        Row: {
          avatar_url: string | null;
          bio: string | null;
          cover_url: string | null;
          display_name: string | null;
          id: string | null;
          instagram_handle: string | null;
          is_verified: boolean | null;
          privacy_visibility: string | null;
          pronouns: string | null;
          show_city: boolean | null;
          show_links: boolean | null;
          username: string | null;
          website_url: string | null;
        };
        Insert: {
          avatar_url?: string | null;
          bio?: never;
          cover_url?: never;
          display_name?: string | null;
          id?: string | null;
          instagram_handle?: never;
          is_verified?: boolean | null;
          privacy_visibility?: string | null;
          pronouns?: never;
          show_city?: boolean | null;
          show_links?: boolean | null;
          username?: string | null;
          website_url?: never;
        };
        Update: {
          avatar_url?: string | null;
          bio?: never;
          cover_url?: never;
          display_name?: string | null;
          id?: string | null;
          instagram_handle?: never;
          is_verified?: boolean | null;
          privacy_visibility?: string | null;
          pronouns?: never;
          show_city?: boolean | null;
          show_links?: boolean | null;
          username?: string | null;
          website_url?: never;
        };
        Relationships: [];
      };
      public_discoverable_profiles: {
        Row: {
          avatar_url: string | null;
          bio: string | null;
          city: string | null;
          city_key: string | null;
          display_name: string | null;
          followed_teams: string[] | null;
          is_verified: boolean | null;
          primary_team: string | null;
          user_id: string | null;
          username: string | null;
        };
        Relationships: [];
      };
    };
    Functions: {
      check_username_available: {
        Args: { p_exclude_user_id?: string | null; p_username: string | null };
        Returns: boolean;
      };
      clear_my_profile_cover: { Args: Record<PropertyKey, never>; Returns: undefined };
      enqueue_profile_report: {
        Args: { p_reason: string | null; p_reported_user_id: string | null };
        Returns: string;
      };
      get_my_bidirectional_blocked_user_ids: { Args: Record<PropertyKey, never>; Returns: string[] };
      get_profile_interaction_privacy: { Args: { p_target_user_id: string | null }; Returns: Json };
      save_my_travel_mode: { Args: { p_trip: Json }; Returns: Json };
      set_my_contact_discoverability: { Args: { p_enabled: boolean | null }; Returns: boolean };
      update_my_privacy_patches: { Args: { p_passport?: Json; p_profiles?: Json }; Returns: undefined };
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
