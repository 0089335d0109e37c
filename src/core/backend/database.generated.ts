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
      account_deletion_requests: {
        Row: {
          email: string | null;
          id: string;
          reason: string | null;
          requested_at: string;
          status: string;
          user_id: string;
        };
        Insert: {
          email?: string | null;
          id?: string;
          reason?: string | null;
          requested_at?: string;
          status?: string;
          user_id: string;
        };
        Update: {
          email?: string | null;
          id?: string;
          reason?: string | null;
          requested_at?: string;
          status?: string;
          user_id?: string;
        };
        Relationships: [];
      };
      app_feature_flags: {
        Row: {
          enabled: boolean;
          key: string;
          updated_at: string;
        };
        Insert: {
          enabled: boolean;
          key: string;
          updated_at?: string;
        };
        Update: {
          enabled?: boolean;
          key?: string;
          updated_at?: string;
        };
        Relationships: [];
      };
      app_installs: {
        Row: {
          app_version: string | null;
          build_number: string | null;
          first_seen_at: string;
          install_id: string;
          last_opened_at: string;
          last_signed_in_at: string | null;
          os_version: string | null;
          platform: string;
          runtime_version: string | null;
          update_id: string | null;
          user_id: string;
        };
        Insert: {
          app_version?: string | null;
          build_number?: string | null;
          first_seen_at?: string;
          install_id: string;
          last_opened_at?: string;
          last_signed_in_at?: string | null;
          os_version?: string | null;
          platform: string;
          runtime_version?: string | null;
          update_id?: string | null;
          user_id: string;
        };
        Update: {
          app_version?: string | null;
          build_number?: string | null;
          first_seen_at?: string;
          install_id?: string;
          last_opened_at?: string;
          last_signed_in_at?: string | null;
          os_version?: string | null;
          platform?: string;
          runtime_version?: string | null;
          update_id?: string | null;
          user_id?: string;
        };
        Relationships: [];
      };
      app_releases: {
        Row: {
          body: string;
          build_number: string;
          cta_label: string | null;
          cta_route: string | null;
          git_sha: string | null;
          id: string;
          is_active: boolean;
          min_supported_version: string | null;
          platform: string;
          published_at: string;
          title: string;
          version: string;
        };
        Insert: {
          body: string;
          build_number: string;
          cta_label?: string | null;
          cta_route?: string | null;
          git_sha?: string | null;
          id?: string;
          is_active?: boolean;
          min_supported_version?: string | null;
          platform: string;
          published_at?: string;
          title: string;
          version: string;
        };
        Update: {
          body?: string;
          build_number?: string;
          cta_label?: string | null;
          cta_route?: string | null;
          git_sha?: string | null;
          id?: string;
          is_active?: boolean;
          min_supported_version?: string | null;
          platform?: string;
          published_at?: string;
          title?: string;
          version?: string;
        };
        Relationships: [];
      };
      app_sessions: {
        Row: {
          app_version: string | null;
          build_number: string | null;
          ended_at: string | null;
          id: string;
          install_id: string;
          last_seen_at: string;
          platform: string;
          started_at: string;
          user_id: string;
        };
        Insert: {
          app_version?: string | null;
          build_number?: string | null;
          ended_at?: string | null;
          id?: string;
          install_id: string;
          last_seen_at?: string;
          platform: string;
          started_at?: string;
          user_id: string;
        };
        Update: {
          app_version?: string | null;
          build_number?: string | null;
          ended_at?: string | null;
          id?: string;
          install_id?: string;
          last_seen_at?: string;
          platform?: string;
          started_at?: string;
          user_id?: string;
        };
        Relationships: [];
      };
      candidate_place_review_queue: {
        Row: {
          candidate_place_id: string;
          created_at: string;
          id: number;
          reason: string;
          requested_by: string | null;
        };
        Insert: {
          candidate_place_id: string;
          created_at?: string;
          id?: never;
          reason: string;
          requested_by?: string | null;
        };
        Update: {
          candidate_place_id?: string;
          created_at?: string;
          id?: never;
          reason?: string;
          requested_by?: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'candidate_place_review_queue_candidate_place_id_fkey';
            columns: ['candidate_place_id'];
            isOneToOne: false;
            referencedRelation: 'candidate_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'candidate_place_review_queue_candidate_place_id_fkey';
            columns: ['candidate_place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_party_candidates';
            referencedColumns: ['id'];
          },
        ];
      };
      candidate_places: {
        Row: {
          address_display: string | null;
          category: string | null;
          city_key: string | null;
          city_name: string | null;
          city_scope: string | null;
          continent: string | null;
          country: string | null;
          created_at: string;
          created_by: string | null;
          discovery_reason: string | null;
          external_place_id: string | null;
          has_tv_signal: boolean;
          has_watch_party_signal: boolean;
          has_world_cup_signal: boolean;
          id: string;
          is_suggestion: boolean;
          lat: number | null;
          lng: number | null;
          name: string;
          notes: string | null;
          promotion_status: string;
          public_caption: string | null;
          raw_payload: NonNullable<Json>;
          review_status: string;
          should_prioritize: boolean;
          should_show_publicly: boolean;
          source: string | null;
          source_candidate_key: string | null;
          source_confidence: number | null;
          source_name: string | null;
          source_place_id: string | null;
          venue_type: string | null;
          verification_status: string;
        };
        Insert: {
          address_display?: string | null;
          category?: string | null;
          city_key?: string | null;
          city_name?: string | null;
          city_scope?: string | null;
          continent?: string | null;
          country?: string | null;
          created_at?: string;
          created_by?: string | null;
          discovery_reason?: string | null;
          external_place_id?: string | null;
          has_tv_signal?: boolean;
          has_watch_party_signal?: boolean;
          has_world_cup_signal?: boolean;
          id?: string;
          is_suggestion?: never;
          lat?: number | null;
          lng?: number | null;
          name: string;
          notes?: string | null;
          promotion_status?: string;
          public_caption?: string | null;
          raw_payload?: NonNullable<Json>;
          review_status?: string;
          should_prioritize?: boolean;
          should_show_publicly?: boolean;
          source?: string | null;
          source_candidate_key?: string | null;
          source_confidence?: number | null;
          source_name?: string | null;
          source_place_id?: string | null;
          venue_type?: string | null;
          verification_status?: string;
        };
        Update: {
          address_display?: string | null;
          category?: string | null;
          city_key?: string | null;
          city_name?: string | null;
          city_scope?: string | null;
          continent?: string | null;
          country?: string | null;
          created_at?: string;
          created_by?: string | null;
          discovery_reason?: string | null;
          external_place_id?: string | null;
          has_tv_signal?: boolean;
          has_watch_party_signal?: boolean;
          has_world_cup_signal?: boolean;
          id?: string;
          is_suggestion?: never;
          lat?: number | null;
          lng?: number | null;
          name?: string;
          notes?: string | null;
          promotion_status?: string;
          public_caption?: string | null;
          raw_payload?: NonNullable<Json>;
          review_status?: string;
          should_prioritize?: boolean;
          should_show_publicly?: boolean;
          source?: string | null;
          source_candidate_key?: string | null;
          source_confidence?: number | null;
          source_name?: string | null;
          source_place_id?: string | null;
          venue_type?: string | null;
          verification_status?: string;
        };
        Relationships: [];
      };
      city_trending_signals: {
        Row: {
          city_key: string;
          expires_at: string;
          id: string;
          reason: string | null;
          related_event_id: string | null;
          related_place_id: string | null;
          related_team_id: string | null;
          signal_score: number;
          topic: string;
          topic_type: string;
        };
        Insert: {
          city_key: string;
          expires_at: string;
          id?: string;
          reason?: string | null;
          related_event_id?: string | null;
          related_place_id?: string | null;
          related_team_id?: string | null;
          signal_score: number;
          topic: string;
          topic_type: string;
        };
        Update: {
          city_key?: string;
          expires_at?: string;
          id?: string;
          reason?: string | null;
          related_event_id?: string | null;
          related_place_id?: string | null;
          related_team_id?: string | null;
          signal_score?: number;
          topic?: string;
          topic_type?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'city_trending_signals_related_event_id_fkey';
            columns: ['related_event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'city_trending_signals_related_event_id_fkey';
            columns: ['related_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'city_trending_signals_related_event_id_fkey';
            columns: ['related_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'city_trending_signals_related_place_id_fkey';
            columns: ['related_place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'city_trending_signals_related_place_id_fkey';
            columns: ['related_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'city_trending_signals_related_place_id_fkey';
            columns: ['related_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'city_trending_signals_related_place_id_fkey';
            columns: ['related_place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'city_trending_signals_related_place_id_fkey';
            columns: ['related_place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'city_trending_signals_related_team_id_fkey';
            columns: ['related_team_id'];
            isOneToOne: false;
            referencedRelation: 'teams';
            referencedColumns: ['id'];
          },
        ];
      };
      client_error_logs: {
        Row: {
          app_version: string | null;
          code: string;
          created_at: string;
          device_info: NonNullable<Json>;
          feature: string | null;
          id: string;
          message: string;
          received_at: string;
          route: string | null;
          session_id: string;
          severity: string;
          stack_trace: string | null;
          user_id: string | null;
        };
        Insert: {
          app_version?: string | null;
          code: string;
          created_at?: string;
          device_info?: NonNullable<Json>;
          feature?: string | null;
          id?: string;
          message: string;
          received_at?: string;
          route?: string | null;
          session_id: string;
          severity: string;
          stack_trace?: string | null;
          user_id?: string | null;
        };
        Update: {
          app_version?: string | null;
          code?: string;
          created_at?: string;
          device_info?: NonNullable<Json>;
          feature?: string | null;
          id?: string;
          message?: string;
          received_at?: string;
          route?: string | null;
          session_id?: string;
          severity?: string;
          stack_trace?: string | null;
          user_id?: string | null;
        };
        Relationships: [];
      };
      content_comment_reactions: {
        Row: {
          comment_id: string;
          content_id: string;
          created_at: string;
          id: string;
          reaction: string;
          user_id: string;
        };
        Insert: {
          comment_id: string;
          content_id?: string;
          created_at?: string;
          id?: string;
          reaction: string;
          user_id: string;
        };
        Update: {
          comment_id?: string;
          content_id?: string;
          created_at?: string;
          id?: string;
          reaction?: string;
          user_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'content_comment_reactions_comment_id_fkey';
            columns: ['comment_id'];
            isOneToOne: false;
            referencedRelation: 'content_comments';
            referencedColumns: ['id'];
          },
        ];
      };
      content_comment_reports: {
        Row: {
          comment_id: string;
          created_at: string;
          id: string;
          notes: string | null;
          reason: string;
          reporter_id: string | null;
          status: string;
        };
        Insert: {
          comment_id: string;
          created_at?: string;
          id?: string;
          notes?: string | null;
          reason: string;
          reporter_id?: string | null;
          status?: string;
        };
        Update: {
          comment_id?: string;
          created_at?: string;
          id?: string;
          notes?: string | null;
          reason?: string;
          reporter_id?: string | null;
          status?: string;
        };
        Relationships: [];
      };
      content_comments: {
        Row: {
          body: string;
          client_mutation_id: string | null;
          content_id: string;
          content_type: string;
          created_at: string;
          deleted_at: string | null;
          id: string;
          is_host_announcement: boolean;
          media_height: number | null;
          media_object_path: string | null;
          media_type: string | null;
          media_url: string | null;
          media_width: number | null;
          parent_comment_id: string | null;
          updated_at: string;
          user_id: string;
        };
        Insert: {
          body?: string;
          client_mutation_id?: string | null;
          content_id: string;
          content_type: string;
          created_at?: string;
          deleted_at?: string | null;
          id?: string;
          is_host_announcement?: boolean;
          media_height?: number | null;
          media_object_path?: string | null;
          media_type?: string | null;
          media_url?: string | null;
          media_width?: number | null;
          parent_comment_id?: string | null;
          updated_at?: string;
          user_id: string;
        };
        Update: {
          body?: string;
          client_mutation_id?: string | null;
          content_id?: string;
          content_type?: string;
          created_at?: string;
          deleted_at?: string | null;
          id?: string;
          is_host_announcement?: boolean;
          media_height?: number | null;
          media_object_path?: string | null;
          media_type?: string | null;
          media_url?: string | null;
          media_width?: number | null;
          parent_comment_id?: string | null;
          updated_at?: string;
          user_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'content_comments_parent_comment_id_fkey';
            columns: ['parent_comment_id'];
            isOneToOne: false;
            referencedRelation: 'content_comments';
            referencedColumns: ['id'];
          },
        ];
      };
      content_likes: {
        Row: {
          content_id: string;
          content_type: string;
          created_at: string;
          id: string;
          user_id: string;
        };
        Insert: {
          content_id: string;
          content_type: string;
          created_at?: string;
          id?: string;
          user_id: string;
        };
        Update: {
          content_id?: string;
          content_type?: string;
          created_at?: string;
          id?: string;
          user_id?: string;
        };
        Relationships: [];
      };
      content_reposts: {
        Row: {
          commentary: string | null;
          created_at: string;
          id: string;
          original_content_id: string;
          original_content_type: string;
          user_id: string;
        };
        Insert: {
          commentary?: string | null;
          created_at?: string;
          id?: string;
          original_content_id: string;
          original_content_type: string;
          user_id: string;
        };
        Update: {
          commentary?: string | null;
          created_at?: string;
          id?: string;
          original_content_id?: string;
          original_content_type?: string;
          user_id?: string;
        };
        Relationships: [];
      };
      creator_media_assets: {
        Row: {
          byte_size: number | null;
          client_upload_id: string;
          created_at: string;
          display_url: string | null;
          id: string;
          is_withheld: boolean;
          media_kind: string;
          mime_type: string | null;
          owner_id: string | null;
          poster_path: string | null;
          poster_url: string | null;
          published_bucket: string | null;
          published_path: string | null;
          quarantine_bucket: string;
          quarantine_path: string;
          scan_frame_paths: string[];
          status: string;
          surface: string;
          updated_at: string;
          visibility: string;
        };
        Insert: {
          byte_size?: number | null;
          client_upload_id: string;
          created_at?: string;
          display_url?: string | null;
          id?: string;
          is_withheld?: boolean;
          media_kind: string;
          mime_type?: string | null;
          owner_id?: string | null;
          poster_path?: string | null;
          poster_url?: string | null;
          published_bucket?: string | null;
          published_path?: string | null;
          quarantine_bucket?: string;
          quarantine_path: string;
          scan_frame_paths?: string[];
          status?: string;
          surface: string;
          updated_at?: string;
          visibility: string;
        };
        Update: {
          byte_size?: number | null;
          client_upload_id?: string;
          created_at?: string;
          display_url?: string | null;
          id?: string;
          is_withheld?: boolean;
          media_kind?: string;
          mime_type?: string | null;
          owner_id?: string | null;
          poster_path?: string | null;
          poster_url?: string | null;
          published_bucket?: string | null;
          published_path?: string | null;
          quarantine_bucket?: string;
          quarantine_path?: string;
          scan_frame_paths?: string[];
          status?: string;
          surface?: string;
          updated_at?: string;
          visibility?: string;
        };
        Relationships: [];
      };
      curated_list_discovery_metadata: {
        Row: {
          category_tags: string[];
          country_code: string | null;
          editorial_status: string;
          genre_tags: string[];
          list_id: string;
          publisher_type: string;
          vibe_tags: string[];
        };
        Insert: {
          category_tags?: string[];
          country_code?: string | null;
          editorial_status?: string;
          genre_tags?: string[];
          list_id: string;
          publisher_type?: string;
          vibe_tags?: string[];
        };
        Update: {
          category_tags?: string[];
          country_code?: string | null;
          editorial_status?: string;
          genre_tags?: string[];
          list_id?: string;
          publisher_type?: string;
          vibe_tags?: string[];
        };
        Relationships: [
          {
            foreignKeyName: 'curated_list_discovery_metadata_list_id_fkey';
            columns: ['list_id'];
            isOneToOne: true;
            referencedRelation: 'curated_list_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'curated_list_discovery_metadata_list_id_fkey';
            columns: ['list_id'];
            isOneToOne: true;
            referencedRelation: 'curated_lists';
            referencedColumns: ['id'];
          },
        ];
      };
      curated_list_items: {
        Row: {
          curator_note: string | null;
          event_id: string;
          list_id: string;
          position: number;
          source_url: string | null;
          updated_at: string;
        };
        Insert: {
          curator_note?: string | null;
          event_id: string;
          list_id: string;
          position?: number;
          source_url?: string | null;
          updated_at?: string;
        };
        Update: {
          curator_note?: string | null;
          event_id?: string;
          list_id?: string;
          position?: number;
          source_url?: string | null;
          updated_at?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'curated_list_items_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'curated_list_items_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'curated_list_items_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'curated_list_items_list_id_fkey';
            columns: ['list_id'];
            isOneToOne: false;
            referencedRelation: 'curated_list_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'curated_list_items_list_id_fkey';
            columns: ['list_id'];
            isOneToOne: false;
            referencedRelation: 'curated_lists';
            referencedColumns: ['id'];
          },
        ];
      };
      curated_list_venue_items: {
        Row: {
          curator_note: string | null;
          list_id: string;
          position: number;
          source_url: string | null;
          updated_at: string;
          watch_place_id: string;
        };
        Insert: {
          curator_note?: string | null;
          list_id: string;
          position?: number;
          source_url?: string | null;
          updated_at?: string;
          watch_place_id: string;
        };
        Update: {
          curator_note?: string | null;
          list_id?: string;
          position?: number;
          source_url?: string | null;
          updated_at?: string;
          watch_place_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'curated_list_venue_items_list_id_fkey';
            columns: ['list_id'];
            isOneToOne: false;
            referencedRelation: 'curated_list_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'curated_list_venue_items_list_id_fkey';
            columns: ['list_id'];
            isOneToOne: false;
            referencedRelation: 'curated_lists';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'curated_list_venue_items_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'curated_list_venue_items_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'curated_list_venue_items_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'curated_list_venue_items_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'curated_list_venue_items_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      curated_lists: {
        Row: {
          city_key: string | null;
          cover_image_url: string | null;
          created_at: string;
          curator_entity_id: string | null;
          description: string | null;
          editorial_status: string;
          id: string;
          published_at: string | null;
          source_url: string | null;
          title: string;
          updated_at: string;
        };
        Insert: {
          city_key?: string | null;
          cover_image_url?: string | null;
          created_at?: string;
          curator_entity_id?: string | null;
          description?: string | null;
          editorial_status?: string;
          id?: string;
          published_at?: string | null;
          source_url?: string | null;
          title: string;
          updated_at?: string;
        };
        Update: {
          city_key?: string | null;
          cover_image_url?: string | null;
          created_at?: string;
          curator_entity_id?: string | null;
          description?: string | null;
          editorial_status?: string;
          id?: string;
          published_at?: string | null;
          source_url?: string | null;
          title?: string;
          updated_at?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'curated_lists_city_key_fkey';
            columns: ['city_key'];
            isOneToOne: false;
            referencedRelation: 'discovery_cities';
            referencedColumns: ['city_key'];
          },
          {
            foreignKeyName: 'curated_lists_city_key_fkey';
            columns: ['city_key'];
            isOneToOne: false;
            referencedRelation: 'global_city_map_points';
            referencedColumns: ['city_key'];
          },
          {
            foreignKeyName: 'curated_lists_curator_entity_id_fkey';
            columns: ['curator_entity_id'];
            isOneToOne: false;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
        ];
      };
      curator_event_link_submissions: {
        Row: {
          created_at: string;
          id: string;
          list_id: string;
          normalized_url: string;
          public_feedback: string | null;
          resolved_event_id: string | null;
          source_url: string;
          status: string;
        };
        Insert: {
          created_at?: string;
          id?: string;
          list_id: string;
          normalized_url: string;
          public_feedback?: string | null;
          resolved_event_id?: string | null;
          source_url: string;
          status?: string;
        };
        Update: {
          created_at?: string;
          id?: string;
          list_id?: string;
          normalized_url?: string;
          public_feedback?: string | null;
          resolved_event_id?: string | null;
          source_url?: string;
          status?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'curator_event_link_submissions_list_id_fkey';
            columns: ['list_id'];
            isOneToOne: false;
            referencedRelation: 'curated_list_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'curator_event_link_submissions_list_id_fkey';
            columns: ['list_id'];
            isOneToOne: false;
            referencedRelation: 'curated_lists';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'curator_event_link_submissions_resolved_event_id_fkey';
            columns: ['resolved_event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'curator_event_link_submissions_resolved_event_id_fkey';
            columns: ['resolved_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'curator_event_link_submissions_resolved_event_id_fkey';
            columns: ['resolved_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
        ];
      };
      discovery_cities: {
        Row: {
          city_key: string;
          city_scope: string;
          country: string;
          discovery_priority: number;
          display_name: string;
          is_global_fan_city: boolean;
          is_world_cup_host_city: boolean;
          lat: number;
          lng: number;
          parent_city_key: string | null;
          region: string | null;
          time_zone: string;
        };
        Insert: {
          city_key: string;
          city_scope: string;
          country: string;
          discovery_priority: number;
          display_name: string;
          is_global_fan_city?: never;
          is_world_cup_host_city?: never;
          lat: number;
          lng: number;
          parent_city_key?: string | null;
          region?: string | null;
          time_zone: string;
        };
        Update: {
          city_key?: string;
          city_scope?: string;
          country?: string;
          discovery_priority?: number;
          display_name?: string;
          is_global_fan_city?: never;
          is_world_cup_host_city?: never;
          lat?: number;
          lng?: number;
          parent_city_key?: string | null;
          region?: string | null;
          time_zone?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'discovery_cities_parent_city_key_fkey';
            columns: ['parent_city_key'];
            isOneToOne: false;
            referencedRelation: 'discovery_cities';
            referencedColumns: ['city_key'];
          },
          {
            foreignKeyName: 'discovery_cities_parent_city_key_fkey';
            columns: ['parent_city_key'];
            isOneToOne: false;
            referencedRelation: 'global_city_map_points';
            referencedColumns: ['city_key'];
          },
        ];
      };
      dm_conversation_participants: {
        Row: {
          conversation_id: string;
          id: string;
          joined_at: string;
          last_activity_at: string;
          last_read_at: string | null;
          role: string;
          user_id: string;
        };
        Insert: {
          conversation_id: string;
          id?: string;
          joined_at?: string;
          last_activity_at?: string;
          last_read_at?: string | null;
          role?: string;
          user_id: string;
        };
        Update: {
          conversation_id?: string;
          id?: string;
          joined_at?: string;
          last_activity_at?: string;
          last_read_at?: string | null;
          role?: string;
          user_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'dm_conversation_participants_conversation_id_fkey';
            columns: ['conversation_id'];
            isOneToOne: false;
            referencedRelation: 'dm_conversations';
            referencedColumns: ['id'];
          },
        ];
      };
      dm_conversations: {
        Row: {
          created_at: string;
          first_member_id: string | null;
          group_name: string | null;
          id: string;
          kind: string;
          last_message_at: string | null;
          last_message_preview: string | null;
          last_message_sender_id: string | null;
          last_message_type: string | null;
          meetup_plan_id: string | null;
          second_member_id: string | null;
          updated_at: string;
        };
        Insert: {
          created_at?: string;
          first_member_id?: string | null;
          group_name?: string | null;
          id?: string;
          kind?: string;
          last_message_at?: string | null;
          last_message_preview?: string | null;
          last_message_sender_id?: string | null;
          last_message_type?: string | null;
          meetup_plan_id?: string | null;
          second_member_id?: string | null;
          updated_at?: string;
        };
        Update: {
          created_at?: string;
          first_member_id?: string | null;
          group_name?: string | null;
          id?: string;
          kind?: string;
          last_message_at?: string | null;
          last_message_preview?: string | null;
          last_message_sender_id?: string | null;
          last_message_type?: string | null;
          meetup_plan_id?: string | null;
          second_member_id?: string | null;
          updated_at?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'dm_conversations_meetup_plan_id_fkey';
            columns: ['meetup_plan_id'];
            isOneToOne: true;
            referencedRelation: 'event_room_plans';
            referencedColumns: ['id'];
          },
        ];
      };
      dm_meetup_join_requests: {
        Row: {
          created_at: string;
          id: string;
          plan_id: string;
          requester_id: string;
          status: string;
        };
        Insert: {
          created_at?: string;
          id?: string;
          plan_id: string;
          requester_id: string;
          status?: string;
        };
        Update: {
          created_at?: string;
          id?: string;
          plan_id?: string;
          requester_id?: string;
          status?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'dm_meetup_join_requests_plan_id_fkey';
            columns: ['plan_id'];
            isOneToOne: false;
            referencedRelation: 'event_room_plans';
            referencedColumns: ['id'];
          },
        ];
      };
      dm_messages: {
        Row: {
          body: string;
          client_mutation_id: string | null;
          conversation_id: string;
          created_at: string;
          deleted_at: string | null;
          id: string;
          media_path: string | null;
          media_version: string | null;
          message_type: string | null;
          metadata: NonNullable<Json>;
          sender_id: string;
          shared_item: Json | null;
        };
        Insert: {
          body: string;
          client_mutation_id?: string | null;
          conversation_id: string;
          created_at?: string;
          deleted_at?: string | null;
          id?: string;
          media_path?: never;
          media_version?: string | null;
          message_type?: never;
          metadata?: NonNullable<Json>;
          sender_id: string;
        };
        Update: {
          body?: string;
          client_mutation_id?: string | null;
          conversation_id?: string;
          created_at?: string;
          deleted_at?: string | null;
          id?: string;
          media_path?: never;
          media_version?: string | null;
          message_type?: never;
          metadata?: NonNullable<Json>;
          sender_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'dm_messages_conversation_id_fkey';
            columns: ['conversation_id'];
            isOneToOne: false;
            referencedRelation: 'dm_conversations';
            referencedColumns: ['id'];
          },
        ];
      };
      dm_reports: {
        Row: {
          conversation_id: string | null;
          created_at: string;
          id: string;
          metadata: NonNullable<Json>;
          reason: string;
          reported_user_id: string | null;
          reporter_id: string | null;
          status: string;
        };
        Insert: {
          conversation_id?: string | null;
          created_at?: string;
          id?: string;
          metadata?: NonNullable<Json>;
          reason: string;
          reported_user_id?: string | null;
          reporter_id?: string | null;
          status?: string;
        };
        Update: {
          conversation_id?: string | null;
          created_at?: string;
          id?: string;
          metadata?: NonNullable<Json>;
          reason?: string;
          reported_user_id?: string | null;
          reporter_id?: string | null;
          status?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'dm_reports_conversation_id_fkey';
            columns: ['conversation_id'];
            isOneToOne: false;
            referencedRelation: 'dm_conversations';
            referencedColumns: ['id'];
          },
        ];
      };
      entity_aliases: {
        Row: {
          entity_id: string;
          normalized_alias: string;
        };
        Insert: {
          entity_id: string;
          normalized_alias: string;
        };
        Update: {
          entity_id?: string;
          normalized_alias?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'entity_aliases_entity_id_fkey';
            columns: ['entity_id'];
            isOneToOne: false;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
        ];
      };
      entity_categories: {
        Row: {
          category_group: string;
          category_key: string;
          entity_id: string;
          review_status: string;
          source: string | null;
        };
        Insert: {
          category_group: string;
          category_key: string;
          entity_id: string;
          review_status?: string;
          source?: string | null;
        };
        Update: {
          category_group?: string;
          category_key?: string;
          entity_id?: string;
          review_status?: string;
          source?: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'entity_categories_entity_id_fkey';
            columns: ['entity_id'];
            isOneToOne: false;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
        ];
      };
      entity_claims: {
        Row: {
          as_curator: boolean;
          claimant_user_id: string;
          created_at: string;
          id: string;
          proposed_name: string | null;
          public_entity_id: string;
          status: string;
        };
        Insert: {
          as_curator?: boolean;
          claimant_user_id: string;
          created_at?: string;
          id?: string;
          proposed_name?: string | null;
          public_entity_id: string;
          status?: string;
        };
        Update: {
          as_curator?: boolean;
          claimant_user_id?: string;
          created_at?: string;
          id?: string;
          proposed_name?: string | null;
          public_entity_id?: string;
          status?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'entity_claims_public_entity_id_fkey';
            columns: ['public_entity_id'];
            isOneToOne: false;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
        ];
      };
      entity_follows: {
        Row: {
          created_at: string;
          follower_user_id: string;
          id: string;
          notification_level: string;
          public_entity_id: string;
        };
        Insert: {
          created_at?: string;
          follower_user_id: string;
          id?: string;
          notification_level?: string;
          public_entity_id: string;
        };
        Update: {
          created_at?: string;
          follower_user_id?: string;
          id?: string;
          notification_level?: string;
          public_entity_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'entity_follows_public_entity_id_fkey';
            columns: ['public_entity_id'];
            isOneToOne: false;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
        ];
      };
      entity_roles: {
        Row: {
          is_primary: boolean;
          public_entity_id: string;
          role: string;
        };
        Insert: {
          is_primary?: boolean;
          public_entity_id: string;
          role: string;
        };
        Update: {
          is_primary?: boolean;
          public_entity_id?: string;
          role?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'entity_roles_public_entity_id_fkey';
            columns: ['public_entity_id'];
            isOneToOne: false;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
        ];
      };
      event_checkins: {
        Row: {
          checked_in_at: string;
          event_id: string;
          expires_at: string;
          id: string;
          status: string;
          user_id: string;
          visibility: string;
        };
        Insert: {
          checked_in_at?: string;
          event_id: string;
          expires_at: string;
          id?: string;
          status?: string;
          user_id: string;
          visibility?: string;
        };
        Update: {
          checked_in_at?: string;
          event_id?: string;
          expires_at?: string;
          id?: string;
          status?: string;
          user_id?: string;
          visibility?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'event_checkins_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'event_checkins_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'event_checkins_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
        ];
      };
      event_clicks: {
        Row: {
          click_type: string;
          created_at: string;
          event_id: string;
          id: string;
          source: string;
          user_id: string | null;
        };
        Insert: {
          click_type: string;
          created_at?: string;
          event_id: string;
          id?: string;
          source?: string;
          user_id?: string | null;
        };
        Update: {
          click_type?: string;
          created_at?: string;
          event_id?: string;
          id?: string;
          source?: string;
          user_id?: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'event_clicks_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'event_clicks_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'event_clicks_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
        ];
      };
      event_entities: {
        Row: {
          attribution_type: string | null;
          billing_order: number | null;
          event_id: string;
          organizer_role: string | null;
          performance_role: string | null;
          public_entity_id: string;
          role: string;
        };
        Insert: {
          attribution_type?: string | null;
          billing_order?: number | null;
          event_id: string;
          organizer_role?: string | null;
          performance_role?: string | null;
          public_entity_id: string;
          role: string;
        };
        Update: {
          attribution_type?: string | null;
          billing_order?: number | null;
          event_id?: string;
          organizer_role?: string | null;
          performance_role?: string | null;
          public_entity_id?: string;
          role?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'event_entities_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'event_entities_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'event_entities_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'event_entities_public_entity_id_fkey';
            columns: ['public_entity_id'];
            isOneToOne: false;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
        ];
      };
      event_exact_locations: {
        Row: {
          event_id: string;
          lat: number | null;
          lng: number | null;
          picked_location: Json | null;
          venue_address: string | null;
          venue_name: string | null;
        };
        Insert: {
          event_id: string;
          lat?: number | null;
          lng?: number | null;
          picked_location?: Json | null;
          venue_address?: string | null;
          venue_name?: string | null;
        };
        Update: {
          event_id?: string;
          lat?: number | null;
          lng?: number | null;
          picked_location?: Json | null;
          venue_address?: string | null;
          venue_name?: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'event_exact_locations_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: true;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'event_exact_locations_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: true;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'event_exact_locations_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: true;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
        ];
      };
      event_host_notes: {
        Row: {
          event_id: string;
          notes: string;
        };
        Insert: {
          event_id: string;
          notes: string;
        };
        Update: {
          event_id?: string;
          notes?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'event_host_notes_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: true;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'event_host_notes_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: true;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'event_host_notes_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: true;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
        ];
      };
      event_hosts: {
        Row: {
          can_edit_details: boolean;
          can_manage_guests: boolean;
          can_send_blasts: boolean;
          created_at: string;
          event_id: string;
          has_opened: boolean;
          id: string;
          invite_status: string;
          role: string;
          user_id: string;
        };
        Insert: {
          can_edit_details?: boolean;
          can_manage_guests?: boolean;
          can_send_blasts?: boolean;
          created_at?: string;
          event_id: string;
          has_opened?: boolean;
          id?: string;
          invite_status?: string;
          role?: string;
          user_id: string;
        };
        Update: {
          can_edit_details?: boolean;
          can_manage_guests?: boolean;
          can_send_blasts?: boolean;
          created_at?: string;
          event_id?: string;
          has_opened?: boolean;
          id?: string;
          invite_status?: string;
          role?: string;
          user_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'event_hosts_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'event_hosts_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'event_hosts_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
        ];
      };
      event_images: {
        Row: {
          created_at: string;
          id: string;
          public_url: string;
          slug: string;
          tags: string[];
        };
        Insert: {
          created_at?: string;
          id?: string;
          public_url: string;
          slug: string;
          tags?: string[];
        };
        Update: {
          created_at?: string;
          id?: string;
          public_url?: string;
          slug?: string;
          tags?: string[];
        };
        Relationships: [];
      };
      event_invites: {
        Row: {
          created_at: string;
          event_id: string;
          id: string;
          invitee_id: string;
          inviter_id: string;
          is_from_host: boolean;
          responded_at: string | null;
          status: string;
        };
        Insert: {
          created_at?: string;
          event_id: string;
          id?: string;
          invitee_id: string;
          inviter_id: string;
          is_from_host?: boolean;
          responded_at?: string | null;
          status?: string;
        };
        Update: {
          created_at?: string;
          event_id?: string;
          id?: string;
          invitee_id?: string;
          inviter_id?: string;
          is_from_host?: boolean;
          responded_at?: string | null;
          status?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'event_invites_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'event_invites_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'event_invites_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
        ];
      };
      event_room_chat_reads: {
        Row: {
          event_id: string;
          last_read_at: string | null;
          notifications_muted: boolean;
          user_id: string;
        };
        Insert: {
          event_id: string;
          last_read_at?: string | null;
          notifications_muted?: boolean;
          user_id: string;
        };
        Update: {
          event_id?: string;
          last_read_at?: string | null;
          notifications_muted?: boolean;
          user_id?: string;
        };
        Relationships: [];
      };
      event_room_plans: {
        Row: {
          body: string | null;
          created_at: string;
          deleted_at: string | null;
          event_id: string;
          festival_session_id: string | null;
          id: string;
          max_group_size: number | null;
          meeting_at: string | null;
          meeting_label: string | null;
          plan_type: string;
          title: string;
          updated_at: string;
          user_id: string;
          visibility: string;
        };
        Insert: {
          body?: string | null;
          created_at?: string;
          deleted_at?: string | null;
          event_id: string;
          festival_session_id?: string | null;
          id?: string;
          max_group_size?: number | null;
          meeting_at?: string | null;
          meeting_label?: string | null;
          plan_type: string;
          title: string;
          updated_at?: string;
          user_id: string;
          visibility?: string;
        };
        Update: {
          body?: string | null;
          created_at?: string;
          deleted_at?: string | null;
          event_id?: string;
          festival_session_id?: string | null;
          id?: string;
          max_group_size?: number | null;
          meeting_at?: string | null;
          meeting_label?: string | null;
          plan_type?: string;
          title?: string;
          updated_at?: string;
          user_id?: string;
          visibility?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'event_room_plans_festival_session_id_fkey';
            columns: ['festival_session_id'];
            isOneToOne: false;
            referencedRelation: 'festival_sessions';
            referencedColumns: ['id'];
          },
        ];
      };
      event_rsvp_guest_names: {
        Row: {
          name: string;
          position: number;
          rsvp_id: string;
        };
        Insert: {
          name: string;
          position: number;
          rsvp_id: string;
        };
        Update: {
          name?: string;
          position?: number;
          rsvp_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'event_rsvp_guest_names_rsvp_id_fkey';
            columns: ['rsvp_id'];
            isOneToOne: false;
            referencedRelation: 'event_rsvps';
            referencedColumns: ['id'];
          },
        ];
      };
      event_rsvps: {
        Row: {
          admitted_plus_ones: number | null;
          approval_status: string;
          created_at: string;
          event_id: string;
          id: string;
          is_from_team: boolean;
          plus_one_count: number;
          referred_by_user_id: string | null;
          status: string;
          updated_at: string;
          user_id: string;
          visibility: string;
          waitlisted_at: string | null;
        };
        Insert: {
          admitted_plus_ones?: number | null;
          approval_status?: string;
          created_at?: string;
          event_id: string;
          id?: string;
          is_from_team?: boolean;
          plus_one_count?: number;
          referred_by_user_id?: string | null;
          status: string;
          updated_at?: string;
          user_id: string;
          visibility?: string;
          waitlisted_at?: string | null;
        };
        Update: {
          admitted_plus_ones?: number | null;
          approval_status?: string;
          created_at?: string;
          event_id?: string;
          id?: string;
          is_from_team?: boolean;
          plus_one_count?: number;
          referred_by_user_id?: string | null;
          status?: string;
          updated_at?: string;
          user_id?: string;
          visibility?: string;
          waitlisted_at?: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'event_rsvps_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'event_rsvps_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'event_rsvps_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
        ];
      };
      event_saves: {
        Row: {
          created_at: string;
          event_id: string;
          user_id: string;
        };
        Insert: {
          created_at?: string;
          event_id: string;
          user_id: string;
        };
        Update: {
          created_at?: string;
          event_id?: string;
          user_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'event_saves_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'event_saves_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'event_saves_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
        ];
      };
      event_social_signals: {
        Row: {
          city_key: string | null;
          event_id: string;
          mention_count_24h: number;
          signal_score: number;
          top_keywords: string[];
          trending_label: string | null;
        };
        Insert: {
          city_key?: string | null;
          event_id: string;
          mention_count_24h?: number;
          signal_score: number;
          top_keywords?: string[];
          trending_label?: string | null;
        };
        Update: {
          city_key?: string | null;
          event_id?: string;
          mention_count_24h?: number;
          signal_score?: number;
          top_keywords?: string[];
          trending_label?: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'event_social_signals_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: true;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'event_social_signals_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: true;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'event_social_signals_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: true;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
        ];
      };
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
      fan_score_ledger: {
        Row: {
          action_type: string;
          created_at: string;
          id: string;
          metadata: NonNullable<Json>;
          points: number;
          subject_key: string;
          user_id: string;
        };
        Insert: {
          action_type: string;
          created_at?: string;
          id?: string;
          metadata?: NonNullable<Json>;
          points?: number;
          subject_key: string;
          user_id: string;
        };
        Update: {
          action_type?: string;
          created_at?: string;
          id?: string;
          metadata?: NonNullable<Json>;
          points?: number;
          subject_key?: string;
          user_id?: string;
        };
        Relationships: [];
      };
      fan_score_totals: {
        Row: {
          checkin_points: number;
          community_help_points: number;
          events_created_points: number;
          events_joined_points: number;
          share_points: number;
          total_points: number;
          user_id: string;
        };
        Insert: {
          checkin_points?: number;
          community_help_points?: number;
          events_created_points?: number;
          events_joined_points?: number;
          share_points?: number;
          total_points?: never;
          user_id: string;
        };
        Update: {
          checkin_points?: number;
          community_help_points?: number;
          events_created_points?: number;
          events_joined_points?: number;
          share_points?: number;
          total_points?: never;
          user_id?: string;
        };
        Relationships: [];
      };
      festival_session_saves: {
        Row: {
          created_at: string;
          festival_session_id: string;
          user_id: string;
        };
        Insert: {
          created_at?: string;
          festival_session_id: string;
          user_id: string;
        };
        Update: {
          created_at?: string;
          festival_session_id?: string;
          user_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'festival_session_saves_festival_session_id_fkey';
            columns: ['festival_session_id'];
            isOneToOne: false;
            referencedRelation: 'festival_sessions';
            referencedColumns: ['id'];
          },
        ];
      };
      festival_sessions: {
        Row: {
          artist_name: string;
          ends_at: string;
          festival_day: string;
          id: string;
          parent_event_id: string;
          source_url: string | null;
          source_version: string | null;
          stage_name: string;
          stage_type: string;
          starts_at: string;
          status: string;
          timezone: string | null;
          title: string;
        };
        Insert: {
          artist_name: string;
          ends_at: string;
          festival_day: string;
          id?: string;
          parent_event_id: string;
          source_url?: string | null;
          source_version?: string | null;
          stage_name: string;
          stage_type: string;
          starts_at: string;
          status?: string;
          timezone?: string | null;
          title: string;
        };
        Update: {
          artist_name?: string;
          ends_at?: string;
          festival_day?: string;
          id?: string;
          parent_event_id?: string;
          source_url?: string | null;
          source_version?: string | null;
          stage_name?: string;
          stage_type?: string;
          starts_at?: string;
          status?: string;
          timezone?: string | null;
          title?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'festival_sessions_parent_event_id_fkey';
            columns: ['parent_event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'festival_sessions_parent_event_id_fkey';
            columns: ['parent_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'festival_sessions_parent_event_id_fkey';
            columns: ['parent_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
        ];
      };
      hospitality_events: {
        Row: {
          address: string | null;
          age_restriction: string | null;
          categories: string[];
          city: string | null;
          city_key: string;
          display_image_url: string | null;
          ends_at: string | null;
          id: string;
          image_source: string;
          is_published: boolean;
          lat: number | null;
          listing_disclaimer: string | null;
          lng: number | null;
          official_source_url: string | null;
          price_text: string | null;
          reservation_url: string | null;
          source_attribution: string | null;
          source_group_id: string;
          starts_at: string;
          state: string | null;
          summary: string | null;
          ticket_url: string | null;
          title: string;
          venue_name: string | null;
        };
        Insert: {
          address?: string | null;
          age_restriction?: string | null;
          categories?: string[];
          city?: string | null;
          city_key: string;
          display_image_url?: string | null;
          ends_at?: string | null;
          id?: string;
          image_source?: string;
          is_published?: boolean;
          lat?: number | null;
          listing_disclaimer?: string | null;
          lng?: number | null;
          official_source_url?: string | null;
          price_text?: string | null;
          reservation_url?: string | null;
          source_attribution?: string | null;
          source_group_id: string;
          starts_at: string;
          state?: string | null;
          summary?: string | null;
          ticket_url?: string | null;
          title: string;
          venue_name?: string | null;
        };
        Update: {
          address?: string | null;
          age_restriction?: string | null;
          categories?: string[];
          city?: string | null;
          city_key?: string;
          display_image_url?: string | null;
          ends_at?: string | null;
          id?: string;
          image_source?: string;
          is_published?: boolean;
          lat?: number | null;
          listing_disclaimer?: string | null;
          lng?: number | null;
          official_source_url?: string | null;
          price_text?: string | null;
          reservation_url?: string | null;
          source_attribution?: string | null;
          source_group_id?: string;
          starts_at?: string;
          state?: string | null;
          summary?: string | null;
          ticket_url?: string | null;
          title?: string;
          venue_name?: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'hospitality_events_source_group_id_fkey';
            columns: ['source_group_id'];
            isOneToOne: false;
            referencedRelation: 'hospitality_groups';
            referencedColumns: ['id'];
          },
        ];
      };
      hospitality_groups: {
        Row: {
          id: string;
          name: string;
        };
        Insert: {
          id?: string;
          name: string;
        };
        Update: {
          id?: string;
          name?: string;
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
      media_upload_moderation_events: {
        Row: {
          bucket: string;
          byte_length: number | null;
          content_type: string | null;
          created_at: string;
          decision: string;
          decision_reason: string | null;
          file_version: string | null;
          id: string;
          media_url: string | null;
          metadata: NonNullable<Json>;
          object_path: string;
          priority: string;
          profile_slot: string | null;
          review_status: string;
          surface: string;
          target_id: string | null;
          target_type: string | null;
          tried_at: string | null;
          uploader_user_id: string;
        };
        Insert: {
          bucket: string;
          byte_length?: number | null;
          content_type?: string | null;
          created_at?: string;
          decision: string;
          decision_reason?: string | null;
          file_version?: string | null;
          id?: string;
          media_url?: string | null;
          metadata?: NonNullable<Json>;
          object_path: string;
          priority?: string;
          profile_slot?: never;
          review_status?: string;
          surface: string;
          target_id?: string | null;
          target_type?: string | null;
          tried_at?: string | null;
          uploader_user_id: string;
        };
        Update: {
          bucket?: string;
          byte_length?: number | null;
          content_type?: string | null;
          created_at?: string;
          decision?: string;
          decision_reason?: string | null;
          file_version?: string | null;
          id?: string;
          media_url?: string | null;
          metadata?: NonNullable<Json>;
          object_path?: string;
          priority?: string;
          profile_slot?: never;
          review_status?: string;
          surface?: string;
          target_id?: string | null;
          target_type?: string | null;
          tried_at?: string | null;
          uploader_user_id?: string;
        };
        Relationships: [];
      };
      notification_devices: {
        Row: {
          app_version: string | null;
          build_number: string | null;
          created_at: string;
          device_id_hash: string | null;
          expo_push_token: string;
          id: string;
          is_active: boolean;
          platform: string;
          updated_at: string;
          user_id: string;
        };
        Insert: {
          app_version?: string | null;
          build_number?: string | null;
          created_at?: string;
          device_id_hash?: string | null;
          expo_push_token: string;
          id?: string;
          is_active?: boolean;
          platform: string;
          updated_at?: string;
          user_id: string;
        };
        Update: {
          app_version?: string | null;
          build_number?: string | null;
          created_at?: string;
          device_id_hash?: string | null;
          expo_push_token?: string;
          id?: string;
          is_active?: boolean;
          platform?: string;
          updated_at?: string;
          user_id?: string;
        };
        Relationships: [];
      };
      organizer_claims: {
        Row: {
          claimant_user_id: string;
          created_at: string;
          evidence_note: string | null;
          id: string;
          organizer_id: string;
          status: string;
        };
        Insert: {
          claimant_user_id?: string;
          created_at?: string;
          evidence_note?: string | null;
          id?: string;
          organizer_id: string;
          status?: string;
        };
        Update: {
          claimant_user_id?: string;
          created_at?: string;
          evidence_note?: string | null;
          id?: string;
          organizer_id?: string;
          status?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'organizer_claims_organizer_id_fkey';
            columns: ['organizer_id'];
            isOneToOne: false;
            referencedRelation: 'organizers';
            referencedColumns: ['id'];
          },
        ];
      };
      organizer_memberships: {
        Row: {
          created_at: string;
          id: string;
          organizer_id: string;
          role: string;
          status: string;
          user_id: string;
        };
        Insert: {
          created_at?: string;
          id?: string;
          organizer_id: string;
          role?: string;
          status?: string;
          user_id: string;
        };
        Update: {
          created_at?: string;
          id?: string;
          organizer_id?: string;
          role?: string;
          status?: string;
          user_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'organizer_memberships_organizer_id_fkey';
            columns: ['organizer_id'];
            isOneToOne: false;
            referencedRelation: 'organizers';
            referencedColumns: ['id'];
          },
        ];
      };
      organizer_public_entities: {
        Row: {
          organizer_id: string;
          public_entity_id: string;
        };
        Insert: {
          organizer_id: string;
          public_entity_id: string;
        };
        Update: {
          organizer_id?: string;
          public_entity_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'organizer_public_entities_organizer_id_fkey';
            columns: ['organizer_id'];
            isOneToOne: true;
            referencedRelation: 'organizers';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'organizer_public_entities_public_entity_id_fkey';
            columns: ['public_entity_id'];
            isOneToOne: true;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
        ];
      };
      organizers: {
        Row: {
          avatar_url: string | null;
          city_key: string | null;
          city_name: string | null;
          created_at: string;
          id: string;
          merged_into_organizer_id: string | null;
          name: string;
          submission_status: string;
          trust_score: number | null;
        };
        Insert: {
          avatar_url?: string | null;
          city_key?: string | null;
          city_name?: string | null;
          created_at?: string;
          id?: string;
          merged_into_organizer_id?: string | null;
          name: string;
          submission_status?: string;
          trust_score?: number | null;
        };
        Update: {
          avatar_url?: string | null;
          city_key?: string | null;
          city_name?: string | null;
          created_at?: string;
          id?: string;
          merged_into_organizer_id?: string | null;
          name?: string;
          submission_status?: string;
          trust_score?: number | null;
        };
        Relationships: [
          {
            foreignKeyName: 'organizers_merged_into_organizer_id_fkey';
            columns: ['merged_into_organizer_id'];
            isOneToOne: false;
            referencedRelation: 'organizers';
            referencedColumns: ['id'];
          },
        ];
      };
      partner_entity_approvals: {
        Row: {
          approval_status: string;
          approved_at: string | null;
          public_entity_id: string;
          spotlight_city_key: string | null;
          spotlight_enabled: boolean;
          spotlight_image_url: string | null;
        };
        Insert: {
          approval_status?: string;
          approved_at?: string | null;
          public_entity_id: string;
          spotlight_city_key?: string | null;
          spotlight_enabled?: boolean;
          spotlight_image_url?: string | null;
        };
        Update: {
          approval_status?: string;
          approved_at?: string | null;
          public_entity_id?: string;
          spotlight_city_key?: string | null;
          spotlight_enabled?: boolean;
          spotlight_image_url?: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'partner_entity_approvals_public_entity_id_fkey';
            columns: ['public_entity_id'];
            isOneToOne: true;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
        ];
      };
      partner_event_attribution_approvals: {
        Row: {
          approval_status: string;
          approved_at: string | null;
          event_id: string;
          public_entity_id: string;
        };
        Insert: {
          approval_status?: string;
          approved_at?: string | null;
          event_id: string;
          public_entity_id: string;
        };
        Update: {
          approval_status?: string;
          approved_at?: string | null;
          event_id?: string;
          public_entity_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'partner_event_attribution_approvals_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'partner_event_attribution_approvals_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'partner_event_attribution_approvals_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'partner_event_attribution_approvals_public_entity_id_fkey';
            columns: ['public_entity_id'];
            isOneToOne: false;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
        ];
      };
      pilot_entitlements: {
        Row: {
          created_at: string;
          flag_key: string;
          user_id: string;
        };
        Insert: {
          created_at?: string;
          flag_key: string;
          user_id: string;
        };
        Update: {
          created_at?: string;
          flag_key?: string;
          user_id?: string;
        };
        Relationships: [];
      };
      profile_reports: {
        Row: {
          created_at: string;
          id: string;
          reason: string;
          reported_user_id: string;
          reported_words: string | null;
          reporter_id: string | null;
          status: string;
        };
        Insert: {
          created_at?: string;
          id?: string;
          reason: string;
          reported_user_id: string;
          reported_words?: string | null;
          reporter_id?: string | null;
          status?: string;
        };
        Update: {
          created_at?: string;
          id?: string;
          reason?: string;
          reported_user_id?: string;
          reported_words?: string | null;
          reporter_id?: string | null;
          status?: string;
        };
        Relationships: [];
      };
      profiles: {
        Row: {
          allows_short_username: boolean;
          avatar_url: string | null;
          awaits_verification: boolean;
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
          awaits_verification?: boolean;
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
          awaits_verification?: boolean;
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
      promoter_update_events: {
        Row: {
          event_id: string;
          update_id: string;
        };
        Insert: {
          event_id: string;
          update_id: string;
        };
        Update: {
          event_id?: string;
          update_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'promoter_update_events_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'promoter_update_events_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'promoter_update_events_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'promoter_update_events_update_id_fkey';
            columns: ['update_id'];
            isOneToOne: false;
            referencedRelation: 'promoter_updates';
            referencedColumns: ['id'];
          },
        ];
      };
      promoter_updates: {
        Row: {
          author_user_id: string | null;
          body: string;
          created_at: string;
          entity_id: string;
          id: string;
          published_at: string | null;
        };
        Insert: {
          author_user_id?: string | null;
          body: string;
          created_at?: string;
          entity_id: string;
          id?: string;
          published_at?: string | null;
        };
        Update: {
          author_user_id?: string | null;
          body?: string;
          created_at?: string;
          entity_id?: string;
          id?: string;
          published_at?: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'promoter_updates_entity_id_fkey';
            columns: ['entity_id'];
            isOneToOne: false;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
        ];
      };
      public_entities: {
        Row: {
          affiliation_key: string | null;
          avatar_url: string | null;
          bio: string | null;
          categories: string[];
          city_name: string | null;
          claimed_by_user_id: string | null;
          country_code: string | null;
          cover_url: string | null;
          created_at: string;
          entity_type: string;
          external_id: string | null;
          external_id_source: string | null;
          follower_count: number;
          id: string;
          instagram_url: string | null;
          is_claimed: boolean;
          is_verified: boolean;
          looking_for: string[];
          merged_into_entity_id: string | null;
          name: string;
          opportunity_cities: string[];
          opportunity_description: string | null;
          opportunity_status: string;
          opportunity_types: string[];
          region: string | null;
          slug: string | null;
          source_name: string | null;
          status: string;
          updated_at: string;
          website_url: string | null;
          accepts_messages: boolean | null;
        };
        Insert: {
          affiliation_key?: string | null;
          avatar_url?: string | null;
          bio?: string | null;
          categories?: string[];
          city_name?: string | null;
          claimed_by_user_id?: string | null;
          country_code?: string | null;
          cover_url?: string | null;
          created_at?: string;
          entity_type: string;
          external_id?: string | null;
          external_id_source?: string | null;
          follower_count?: number;
          id?: string;
          instagram_url?: string | null;
          is_claimed?: never;
          is_verified?: boolean;
          looking_for?: string[];
          merged_into_entity_id?: string | null;
          name: string;
          opportunity_cities?: string[];
          opportunity_description?: string | null;
          opportunity_status?: string;
          opportunity_types?: string[];
          region?: string | null;
          slug?: string | null;
          source_name?: string | null;
          status?: string;
          updated_at?: string;
          website_url?: string | null;
        };
        Update: {
          affiliation_key?: string | null;
          avatar_url?: string | null;
          bio?: string | null;
          categories?: string[];
          city_name?: string | null;
          claimed_by_user_id?: string | null;
          country_code?: string | null;
          cover_url?: string | null;
          created_at?: string;
          entity_type?: string;
          external_id?: string | null;
          external_id_source?: string | null;
          follower_count?: number;
          id?: string;
          instagram_url?: string | null;
          is_claimed?: never;
          is_verified?: boolean;
          looking_for?: string[];
          merged_into_entity_id?: string | null;
          name?: string;
          opportunity_cities?: string[];
          opportunity_description?: string | null;
          opportunity_status?: string;
          opportunity_types?: string[];
          region?: string | null;
          slug?: string | null;
          source_name?: string | null;
          status?: string;
          updated_at?: string;
          website_url?: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'public_entities_merged_into_entity_id_fkey';
            columns: ['merged_into_entity_id'];
            isOneToOne: false;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
        ];
      };
      pulse_activity: {
        Row: {
          activity_type: string;
          actor_user_id: string;
          city_key: string | null;
          clip_id: string | null;
          created_at: string;
          event_id: string | null;
          id: string;
          live_session_id: string | null;
          metadata: NonNullable<Json>;
          place_id: string | null;
          requested_visibility: string;
          status: string;
          summary: string | null;
          visibility: string;
        };
        Insert: {
          activity_type: string;
          actor_user_id: string;
          city_key?: string | null;
          clip_id?: string | null;
          created_at?: string;
          event_id?: string | null;
          id?: string;
          live_session_id?: string | null;
          metadata?: NonNullable<Json>;
          place_id?: string | null;
          requested_visibility?: string;
          status?: string;
          summary?: string | null;
          visibility?: string;
        };
        Update: {
          activity_type?: string;
          actor_user_id?: string;
          city_key?: string | null;
          clip_id?: string | null;
          created_at?: string;
          event_id?: string | null;
          id?: string;
          live_session_id?: string | null;
          metadata?: NonNullable<Json>;
          place_id?: string | null;
          requested_visibility?: string;
          status?: string;
          summary?: string | null;
          visibility?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'pulse_activity_clip_id_fkey';
            columns: ['clip_id'];
            isOneToOne: false;
            referencedRelation: 'pulse_clips';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_activity_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_activity_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'pulse_activity_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_activity_live_session_id_fkey';
            columns: ['live_session_id'];
            isOneToOne: false;
            referencedRelation: 'pulse_live_sessions';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_activity_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_activity_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_activity_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_activity_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'pulse_activity_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      pulse_audio_room_participants: {
        Row: {
          hand_raised_at: string | null;
          id: string;
          is_removed: boolean;
          joined_at: string;
          left_at: string | null;
          missing_since: string | null;
          muted: boolean;
          role: string;
          room_id: string;
          user_id: string;
        };
        Insert: {
          hand_raised_at?: string | null;
          id?: string;
          is_removed?: boolean;
          joined_at?: string;
          left_at?: string | null;
          missing_since?: string | null;
          muted?: boolean;
          role?: string;
          room_id: string;
          user_id: string;
        };
        Update: {
          hand_raised_at?: string | null;
          id?: string;
          is_removed?: boolean;
          joined_at?: string;
          left_at?: string | null;
          missing_since?: string | null;
          muted?: boolean;
          role?: string;
          room_id?: string;
          user_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'pulse_audio_room_participants_room_id_fkey';
            columns: ['room_id'];
            isOneToOne: false;
            referencedRelation: 'pulse_audio_rooms';
            referencedColumns: ['id'];
          },
        ];
      };
      pulse_audio_rooms: {
        Row: {
          closed_at: string | null;
          created_at: string;
          event_id: string;
          host_id: string;
          id: string;
          is_announced: boolean;
          max_speakers: number;
          status: string;
          title: string;
        };
        Insert: {
          closed_at?: string | null;
          created_at?: string;
          event_id: string;
          host_id: string;
          id?: string;
          is_announced?: boolean;
          max_speakers?: number;
          status?: string;
          title: string;
        };
        Update: {
          closed_at?: string | null;
          created_at?: string;
          event_id?: string;
          host_id?: string;
          id?: string;
          is_announced?: boolean;
          max_speakers?: number;
          status?: string;
          title?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'pulse_audio_rooms_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_audio_rooms_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'pulse_audio_rooms_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
        ];
      };
      pulse_city_changes: {
        Row: {
          changed_at: string;
          city_key: string;
        };
        Insert: {
          changed_at?: string;
          city_key: string;
        };
        Update: {
          changed_at?: string;
          city_key?: string;
        };
        Relationships: [];
      };
      pulse_clips: {
        Row: {
          caption: string | null;
          city_key: string | null;
          comment_count: number;
          content_kind: string;
          country_code: string | null;
          created_at: string;
          creator_id: string;
          creator_media_asset_id: string | null;
          event_id: string | null;
          expires_at: string | null;
          hidden_by_owner: boolean;
          highlight_reason: string | null;
          highlight_score: number;
          id: string;
          is_highlight: boolean;
          like_count: number;
          live_session_id: string | null;
          match_id: string | null;
          media_path: string | null;
          media_url: string;
          metadata: NonNullable<Json>;
          moderation_status: string;
          place_id: string | null;
          repost_count: number;
          status: string;
          team_id: string | null;
          thumbnail_url: string | null;
          updated_at: string;
          view_count: number;
          visibility: string;
        };
        Insert: {
          caption?: string | null;
          city_key?: string | null;
          comment_count?: number;
          content_kind?: string;
          country_code?: string | null;
          created_at?: string;
          creator_id: string;
          creator_media_asset_id?: string | null;
          event_id?: string | null;
          expires_at?: string | null;
          hidden_by_owner?: boolean;
          highlight_reason?: string | null;
          highlight_score?: number;
          id?: string;
          is_highlight?: boolean;
          like_count?: number;
          live_session_id?: string | null;
          match_id?: string | null;
          media_path?: string | null;
          media_url: string;
          metadata?: NonNullable<Json>;
          moderation_status?: string;
          place_id?: string | null;
          repost_count?: number;
          status?: string;
          team_id?: string | null;
          thumbnail_url?: string | null;
          updated_at?: string;
          view_count?: number;
          visibility?: string;
        };
        Update: {
          caption?: string | null;
          city_key?: string | null;
          comment_count?: number;
          content_kind?: string;
          country_code?: string | null;
          created_at?: string;
          creator_id?: string;
          creator_media_asset_id?: string | null;
          event_id?: string | null;
          expires_at?: string | null;
          hidden_by_owner?: boolean;
          highlight_reason?: string | null;
          highlight_score?: number;
          id?: string;
          is_highlight?: boolean;
          like_count?: number;
          live_session_id?: string | null;
          match_id?: string | null;
          media_path?: string | null;
          media_url?: string;
          metadata?: NonNullable<Json>;
          moderation_status?: string;
          place_id?: string | null;
          repost_count?: number;
          status?: string;
          team_id?: string | null;
          thumbnail_url?: string | null;
          updated_at?: string;
          view_count?: number;
          visibility?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'pulse_clips_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_clips_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'pulse_clips_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_clips_live_session_id_fkey';
            columns: ['live_session_id'];
            isOneToOne: false;
            referencedRelation: 'pulse_live_sessions';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_clips_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_clips_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_clips_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_clips_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'pulse_clips_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      pulse_live_sessions: {
        Row: {
          caption: string | null;
          city_key: string;
          clip_count: number;
          country_code: string | null;
          created_at: string;
          created_by: string;
          ended_at: string | null;
          event_id: string | null;
          highlight_score: number;
          id: string;
          last_heartbeat_at: string | null;
          match_id: string | null;
          metadata: NonNullable<Json>;
          place_id: string | null;
          started_at: string;
          status: string;
          team_id: string | null;
          title: string;
          updated_at: string;
          viewer_count: number;
          visibility: string;
        };
        Insert: {
          caption?: string | null;
          city_key: string;
          clip_count?: number;
          country_code?: string | null;
          created_at?: string;
          created_by: string;
          ended_at?: string | null;
          event_id?: string | null;
          highlight_score?: number;
          id?: string;
          last_heartbeat_at?: string | null;
          match_id?: string | null;
          metadata?: NonNullable<Json>;
          place_id?: string | null;
          started_at?: string;
          status?: string;
          team_id?: string | null;
          title: string;
          updated_at?: string;
          viewer_count?: number;
          visibility?: string;
        };
        Update: {
          caption?: string | null;
          city_key?: string;
          clip_count?: number;
          country_code?: string | null;
          created_at?: string;
          created_by?: string;
          ended_at?: string | null;
          event_id?: string | null;
          highlight_score?: number;
          id?: string;
          last_heartbeat_at?: string | null;
          match_id?: string | null;
          metadata?: NonNullable<Json>;
          place_id?: string | null;
          started_at?: string;
          status?: string;
          team_id?: string | null;
          title?: string;
          updated_at?: string;
          viewer_count?: number;
          visibility?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'pulse_live_sessions_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_live_sessions_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'pulse_live_sessions_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_live_sessions_match_id_fkey';
            columns: ['match_id'];
            isOneToOne: false;
            referencedRelation: 'matches';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_live_sessions_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_live_sessions_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_live_sessions_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_live_sessions_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'pulse_live_sessions_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      pulse_moderation_actions: {
        Row: {
          action: string;
          content_id: string;
          content_type: string;
          created_at: string;
          id: string;
          moderator_user_id: string | null;
          reason: string | null;
        };
        Insert: {
          action: string;
          content_id: string;
          content_type: string;
          created_at?: string;
          id?: string;
          moderator_user_id?: string | null;
          reason?: string | null;
        };
        Update: {
          action?: string;
          content_id?: string;
          content_type?: string;
          created_at?: string;
          id?: string;
          moderator_user_id?: string | null;
          reason?: string | null;
        };
        Relationships: [];
      };
      pulse_posts: {
        Row: {
          city_key: string | null;
          comment_count: number;
          content_text: string;
          country_code: string | null;
          created_at: string;
          creator_id: string;
          creator_media_asset_id: string | null;
          event_id: string | null;
          expires_at: string | null;
          hidden_by_owner: boolean;
          id: string;
          is_reported: boolean;
          like_count: number;
          match_id: string | null;
          media_urls: string[];
          metadata: NonNullable<Json>;
          moderation_status: string;
          place_id: string | null;
          removed_reason: string | null;
          repost_count: number;
          status: string;
          team_id: string | null;
          updated_at: string;
          visibility: string;
        };
        Insert: {
          city_key?: string | null;
          comment_count?: number;
          content_text?: string;
          country_code?: string | null;
          created_at?: string;
          creator_id: string;
          creator_media_asset_id?: string | null;
          event_id?: string | null;
          expires_at?: string | null;
          hidden_by_owner?: boolean;
          id?: string;
          is_reported?: boolean;
          like_count?: number;
          match_id?: string | null;
          media_urls?: string[];
          metadata?: NonNullable<Json>;
          moderation_status?: string;
          place_id?: string | null;
          removed_reason?: string | null;
          repost_count?: number;
          status?: string;
          team_id?: string | null;
          updated_at?: string;
          visibility?: string;
        };
        Update: {
          city_key?: string | null;
          comment_count?: number;
          content_text?: string;
          country_code?: string | null;
          created_at?: string;
          creator_id?: string;
          creator_media_asset_id?: string | null;
          event_id?: string | null;
          expires_at?: string | null;
          hidden_by_owner?: boolean;
          id?: string;
          is_reported?: boolean;
          like_count?: number;
          match_id?: string | null;
          media_urls?: string[];
          metadata?: NonNullable<Json>;
          moderation_status?: string;
          place_id?: string | null;
          removed_reason?: string | null;
          repost_count?: number;
          status?: string;
          team_id?: string | null;
          updated_at?: string;
          visibility?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'pulse_posts_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_posts_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'pulse_posts_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_posts_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_posts_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_posts_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_posts_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'pulse_posts_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      pulse_reports: {
        Row: {
          content_id: string;
          content_type: string;
          created_at: string;
          details: string | null;
          event_id: string | null;
          id: string;
          reason: string;
          reporter_user_id: string | null;
          status: string;
        };
        Insert: {
          content_id: string;
          content_type: string;
          created_at?: string;
          details?: string | null;
          event_id?: string | null;
          id?: string;
          reason: string;
          reporter_user_id?: string | null;
          status?: string;
        };
        Update: {
          content_id?: string;
          content_type?: string;
          created_at?: string;
          details?: string | null;
          event_id?: string | null;
          id?: string;
          reason?: string;
          reporter_user_id?: string | null;
          status?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'pulse_reports_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'pulse_reports_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'pulse_reports_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
        ];
      };
      scene_public_entities: {
        Row: {
          public_entity_id: string;
          scene_id: string;
        };
        Insert: {
          public_entity_id: string;
          scene_id: string;
        };
        Update: {
          public_entity_id?: string;
          scene_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'scene_public_entities_public_entity_id_fkey';
            columns: ['public_entity_id'];
            isOneToOne: true;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'scene_public_entities_scene_id_fkey';
            columns: ['scene_id'];
            isOneToOne: true;
            referencedRelation: 'scenes';
            referencedColumns: ['id'];
          },
        ];
      };
      scenes: {
        Row: {
          city_key: string | null;
          city_name: string | null;
          created_at: string;
          description: string | null;
          id: string;
          image_url: string | null;
          merged_into_scene_id: string | null;
          name: string;
          region: string | null;
          related_team_id: string | null;
          scene_type: string | null;
          submission_status: string;
          trust_score: number | null;
        };
        Insert: {
          city_key?: string | null;
          city_name?: string | null;
          created_at?: string;
          description?: string | null;
          id?: string;
          image_url?: string | null;
          merged_into_scene_id?: string | null;
          name: string;
          region?: string | null;
          related_team_id?: string | null;
          scene_type?: string | null;
          submission_status?: string;
          trust_score?: number | null;
        };
        Update: {
          city_key?: string | null;
          city_name?: string | null;
          created_at?: string;
          description?: string | null;
          id?: string;
          image_url?: string | null;
          merged_into_scene_id?: string | null;
          name?: string;
          region?: string | null;
          related_team_id?: string | null;
          scene_type?: string | null;
          submission_status?: string;
          trust_score?: number | null;
        };
        Relationships: [
          {
            foreignKeyName: 'scenes_merged_into_scene_id_fkey';
            columns: ['merged_into_scene_id'];
            isOneToOne: false;
            referencedRelation: 'scenes';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'scenes_related_team_id_fkey';
            columns: ['related_team_id'];
            isOneToOne: false;
            referencedRelation: 'teams';
            referencedColumns: ['id'];
          },
        ];
      };
      search_interest_signals: {
        Row: {
          city_key: string;
          created_at: string;
          id: number;
          topic_key: string;
          user_id: string;
        };
        Insert: {
          city_key: string;
          created_at?: string;
          id?: never;
          topic_key: string;
          user_id: string;
        };
        Update: {
          city_key?: string;
          created_at?: string;
          id?: never;
          topic_key?: string;
          user_id?: string;
        };
        Relationships: [];
      };
      social_rooms: {
        Row: {
          created_at: string;
          festival_session_id: string | null;
          id: string;
          is_archived: boolean;
          parent_event_id: string;
          room_type: string;
        };
        Insert: {
          created_at?: string;
          festival_session_id?: string | null;
          id?: string;
          is_archived?: boolean;
          parent_event_id: string;
          room_type: string;
        };
        Update: {
          created_at?: string;
          festival_session_id?: string | null;
          id?: string;
          is_archived?: boolean;
          parent_event_id?: string;
          room_type?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'social_rooms_festival_session_id_fkey';
            columns: ['festival_session_id'];
            isOneToOne: true;
            referencedRelation: 'festival_sessions';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'social_rooms_parent_event_id_fkey';
            columns: ['parent_event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'social_rooms_parent_event_id_fkey';
            columns: ['parent_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'social_rooms_parent_event_id_fkey';
            columns: ['parent_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
        ];
      };
      sports_game_activity_links: {
        Row: {
          activity_id: string;
          activity_type: string;
          created_at: string;
          sports_game_id: string;
        };
        Insert: {
          activity_id: string;
          activity_type?: string;
          created_at?: string;
          sports_game_id: string;
        };
        Update: {
          activity_id?: string;
          activity_type?: string;
          created_at?: string;
          sports_game_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'sports_game_activity_links_activity_id_fkey';
            columns: ['activity_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'sports_game_activity_links_activity_id_fkey';
            columns: ['activity_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'sports_game_activity_links_activity_id_fkey';
            columns: ['activity_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'sports_game_activity_links_sports_game_id_fkey';
            columns: ['sports_game_id'];
            isOneToOne: false;
            referencedRelation: 'sports_games';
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
      suggestion_dismissals: {
        Row: {
          created_at: string;
          reason: string;
          subject_key: string;
          subject_type: string;
          user_id: string;
        };
        Insert: {
          created_at?: string;
          reason?: string;
          subject_key: string;
          subject_type: string;
          user_id: string;
        };
        Update: {
          created_at?: string;
          reason?: string;
          subject_key?: string;
          subject_type?: string;
          user_id?: string;
        };
        Relationships: [];
      };
      taxonomy_registry: {
        Row: {
          category_group: string;
          category_key: string;
          display_label: string;
          status: string;
        };
        Insert: {
          category_group: string;
          category_key: string;
          display_label: string;
          status?: string;
        };
        Update: {
          category_group?: string;
          category_key?: string;
          display_label?: string;
          status?: string;
        };
        Relationships: [];
      };
      team_public_entities: {
        Row: {
          public_entity_id: string;
          team_id: string;
        };
        Insert: {
          public_entity_id: string;
          team_id: string;
        };
        Update: {
          public_entity_id?: string;
          team_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'team_public_entities_public_entity_id_fkey';
            columns: ['public_entity_id'];
            isOneToOne: true;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'team_public_entities_team_id_fkey';
            columns: ['team_id'];
            isOneToOne: true;
            referencedRelation: 'teams';
            referencedColumns: ['id'];
          },
        ];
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
      user_activity_log: {
        Row: {
          activity_type: string;
          created_at: string;
          entity_id: string | null;
          entity_type: string;
          id: string;
          metadata: NonNullable<Json>;
          user_id: string;
        };
        Insert: {
          activity_type: string;
          created_at?: string;
          entity_id?: string | null;
          entity_type: string;
          id?: string;
          metadata?: NonNullable<Json>;
          user_id: string;
        };
        Update: {
          activity_type?: string;
          created_at?: string;
          entity_id?: string | null;
          entity_type?: string;
          id?: string;
          metadata?: NonNullable<Json>;
          user_id?: string;
        };
        Relationships: [];
      };
      user_badge_awards: {
        Row: {
          awarded_at: string;
          badge_id: string;
          progress_snapshot: number;
          user_id: string;
        };
        Insert: {
          awarded_at?: string;
          badge_id: string;
          progress_snapshot: number;
          user_id: string;
        };
        Update: {
          awarded_at?: string;
          badge_id?: string;
          progress_snapshot?: number;
          user_id?: string;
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
      user_event_attendance: {
        Row: {
          event_id: string;
          id: string;
          status: string;
          updated_at: string;
          user_id: string;
        };
        Insert: {
          event_id: string;
          id?: string;
          status: string;
          updated_at?: string;
          user_id: string;
        };
        Update: {
          event_id?: string;
          id?: string;
          status?: string;
          updated_at?: string;
          user_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'user_event_attendance_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'user_event_attendance_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'user_event_attendance_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
        ];
      };
      user_feedback: {
        Row: {
          app_version: string | null;
          created_at: string;
          feedback_text: string;
          id: string;
          platform: string | null;
          session_fingerprint: string | null;
          status: string;
          user_id: string | null;
        };
        Insert: {
          app_version?: string | null;
          created_at?: string;
          feedback_text: string;
          id?: string;
          platform?: string | null;
          session_fingerprint?: string | null;
          status?: string;
          user_id?: string | null;
        };
        Update: {
          app_version?: string | null;
          created_at?: string;
          feedback_text?: string;
          id?: string;
          platform?: string | null;
          session_fingerprint?: string | null;
          status?: string;
          user_id?: string | null;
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
      user_interactions: {
        Row: {
          city_key: string | null;
          created_at: string;
          entity_id: string | null;
          entity_type: string;
          id: string;
          interaction_type: string;
          metadata: NonNullable<Json>;
          source: string | null;
          user_id: string;
        };
        Insert: {
          city_key?: string | null;
          created_at?: string;
          entity_id?: string | null;
          entity_type: string;
          id?: string;
          interaction_type: string;
          metadata?: NonNullable<Json>;
          source?: string | null;
          user_id: string;
        };
        Update: {
          city_key?: string | null;
          created_at?: string;
          entity_id?: string | null;
          entity_type?: string;
          id?: string;
          interaction_type?: string;
          metadata?: NonNullable<Json>;
          source?: string | null;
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
      user_notification_preferences: {
        Row: {
          app_updates_enabled: boolean;
          comments_reactions_enabled: boolean;
          email_enabled: boolean;
          event_reminders_enabled: boolean;
          followers_enabled: boolean;
          major_event_alerts_enabled: boolean;
          messages_enabled: boolean;
          nearby_live_enabled: boolean;
          push_enabled: boolean;
          rsvp_activity_enabled: boolean;
          settings: NonNullable<Json>;
          team_match_reminders_enabled: boolean;
          updated_at: string;
          user_id: string;
          world_cup_alerts_enabled: boolean;
        };
        Insert: {
          app_updates_enabled?: boolean;
          comments_reactions_enabled?: boolean;
          email_enabled?: boolean;
          event_reminders_enabled?: boolean;
          followers_enabled?: boolean;
          major_event_alerts_enabled?: boolean;
          messages_enabled?: boolean;
          nearby_live_enabled?: boolean;
          push_enabled?: boolean;
          rsvp_activity_enabled?: boolean;
          settings?: NonNullable<Json>;
          team_match_reminders_enabled?: boolean;
          updated_at?: string;
          user_id: string;
          world_cup_alerts_enabled?: boolean;
        };
        Update: {
          app_updates_enabled?: boolean;
          comments_reactions_enabled?: boolean;
          email_enabled?: boolean;
          event_reminders_enabled?: boolean;
          followers_enabled?: boolean;
          major_event_alerts_enabled?: boolean;
          messages_enabled?: boolean;
          nearby_live_enabled?: boolean;
          push_enabled?: boolean;
          rsvp_activity_enabled?: boolean;
          settings?: NonNullable<Json>;
          team_match_reminders_enabled?: boolean;
          updated_at?: string;
          user_id?: string;
          world_cup_alerts_enabled?: boolean;
        };
        Relationships: [];
      };
      user_notifications: {
        Row: {
          body: string | null;
          created_at: string;
          entity_id: string | null;
          entity_type: string | null;
          id: string;
          metadata: NonNullable<Json>;
          read_at: string | null;
          status: string;
          title: string | null;
          type: string;
          user_id: string;
        };
        Insert: {
          body?: string | null;
          created_at?: string;
          entity_id?: string | null;
          entity_type?: string | null;
          id?: string;
          metadata?: NonNullable<Json>;
          read_at?: string | null;
          status?: string;
          title?: string | null;
          type: string;
          user_id: string;
        };
        Update: {
          body?: string | null;
          created_at?: string;
          entity_id?: string | null;
          entity_type?: string | null;
          id?: string;
          metadata?: NonNullable<Json>;
          read_at?: string | null;
          status?: string;
          title?: string | null;
          type?: string;
          user_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'user_notifications_user_id_fkey';
            columns: ['user_id'];
            isOneToOne: false;
            referencedRelation: 'profiles';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'user_notifications_user_id_fkey';
            columns: ['user_id'];
            isOneToOne: false;
            referencedRelation: 'public_discoverable_profiles';
            referencedColumns: ['user_id'];
          },
        ];
      };
      user_preference_profiles: {
        Row: {
          attendance_scores: NonNullable<Json>;
          category_scores: NonNullable<Json>;
          city_scores: NonNullable<Json>;
          neighborhood_scores: NonNullable<Json>;
          organizer_scores: NonNullable<Json>;
          preferred_days: NonNullable<Json>;
          preferred_time_ranges: NonNullable<Json>;
          price_preference: NonNullable<Json>;
          scene_scores: NonNullable<Json>;
          team_scores: NonNullable<Json>;
          updated_at: string;
          user_id: string;
          venue_scores: NonNullable<Json>;
          vibe_scores: NonNullable<Json>;
        };
        Insert: {
          attendance_scores?: NonNullable<Json>;
          category_scores?: NonNullable<Json>;
          city_scores?: NonNullable<Json>;
          neighborhood_scores?: NonNullable<Json>;
          organizer_scores?: NonNullable<Json>;
          preferred_days?: NonNullable<Json>;
          preferred_time_ranges?: NonNullable<Json>;
          price_preference?: NonNullable<Json>;
          scene_scores?: NonNullable<Json>;
          team_scores?: NonNullable<Json>;
          updated_at?: string;
          user_id: string;
          venue_scores?: NonNullable<Json>;
          vibe_scores?: NonNullable<Json>;
        };
        Update: {
          attendance_scores?: NonNullable<Json>;
          category_scores?: NonNullable<Json>;
          city_scores?: NonNullable<Json>;
          neighborhood_scores?: NonNullable<Json>;
          organizer_scores?: NonNullable<Json>;
          preferred_days?: NonNullable<Json>;
          preferred_time_ranges?: NonNullable<Json>;
          price_preference?: NonNullable<Json>;
          scene_scores?: NonNullable<Json>;
          team_scores?: NonNullable<Json>;
          updated_at?: string;
          user_id?: string;
          venue_scores?: NonNullable<Json>;
          vibe_scores?: NonNullable<Json>;
        };
        Relationships: [];
      };
      venue_facts: {
        Row: {
          accessibility_tags: string[];
          age_policy: string | null;
          capacity: number | null;
          facts_source_url: string | null;
          facts_verified_at: string | null;
          genre_tags: string[];
          space_type: string | null;
          typical_scene_tags: string[];
          watch_place_id: string;
        };
        Insert: {
          accessibility_tags?: string[];
          age_policy?: string | null;
          capacity?: number | null;
          facts_source_url?: string | null;
          facts_verified_at?: string | null;
          genre_tags?: string[];
          space_type?: string | null;
          typical_scene_tags?: string[];
          watch_place_id: string;
        };
        Update: {
          accessibility_tags?: string[];
          age_policy?: string | null;
          capacity?: number | null;
          facts_source_url?: string | null;
          facts_verified_at?: string | null;
          genre_tags?: string[];
          space_type?: string | null;
          typical_scene_tags?: string[];
          watch_place_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'venue_facts_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: true;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'venue_facts_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: true;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'venue_facts_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: true;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'venue_facts_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: true;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'venue_facts_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: true;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      venue_operator_relationships: {
        Row: {
          display_label: string | null;
          operator_entity_id: string;
          relationship_type: string;
          status: string;
          watch_place_id: string;
        };
        Insert: {
          display_label?: string | null;
          operator_entity_id: string;
          relationship_type?: string;
          status?: string;
          watch_place_id: string;
        };
        Update: {
          display_label?: string | null;
          operator_entity_id?: string;
          relationship_type?: string;
          status?: string;
          watch_place_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'venue_operator_relationships_operator_entity_id_fkey';
            columns: ['operator_entity_id'];
            isOneToOne: false;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'venue_operator_relationships_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'venue_operator_relationships_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'venue_operator_relationships_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'venue_operator_relationships_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'venue_operator_relationships_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      venue_public_entities: {
        Row: {
          public_entity_id: string;
          watch_place_id: string;
        };
        Insert: {
          public_entity_id: string;
          watch_place_id: string;
        };
        Update: {
          public_entity_id?: string;
          watch_place_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'venue_public_entities_public_entity_id_fkey';
            columns: ['public_entity_id'];
            isOneToOne: true;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'venue_public_entities_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: true;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'venue_public_entities_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: true;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'venue_public_entities_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: true;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'venue_public_entities_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: true;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'venue_public_entities_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: true;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      video_moments: {
        Row: {
          city_key: string | null;
          created_at: string;
          created_by: string | null;
          description: string | null;
          embed_url: string | null;
          event_id: string | null;
          expires_at: string | null;
          external_id: string | null;
          id: string;
          match_id: string | null;
          metadata: NonNullable<Json>;
          moderation_status: string;
          place_id: string | null;
          playback_url: string | null;
          provider: string;
          rights_status: string;
          score: number;
          source_name: string | null;
          source_type: string;
          source_url: string | null;
          starts_at: string | null;
          team_away: string | null;
          team_home: string | null;
          team_ids: string[] | null;
          thumbnail_url: string | null;
          title: string | null;
          updated_at: string;
        };
        Insert: {
          city_key?: string | null;
          created_at?: string;
          created_by?: string | null;
          description?: string | null;
          embed_url?: string | null;
          event_id?: string | null;
          expires_at?: string | null;
          external_id?: string | null;
          id?: string;
          match_id?: string | null;
          metadata?: NonNullable<Json>;
          moderation_status?: string;
          place_id?: string | null;
          playback_url?: string | null;
          provider: string;
          rights_status?: string;
          score?: number;
          source_name?: string | null;
          source_type: string;
          source_url?: string | null;
          starts_at?: string | null;
          team_away?: string | null;
          team_home?: string | null;
          team_ids?: string[] | null;
          thumbnail_url?: string | null;
          title?: string | null;
          updated_at?: string;
        };
        Update: {
          city_key?: string | null;
          created_at?: string;
          created_by?: string | null;
          description?: string | null;
          embed_url?: string | null;
          event_id?: string | null;
          expires_at?: string | null;
          external_id?: string | null;
          id?: string;
          match_id?: string | null;
          metadata?: NonNullable<Json>;
          moderation_status?: string;
          place_id?: string | null;
          playback_url?: string | null;
          provider?: string;
          rights_status?: string;
          score?: number;
          source_name?: string | null;
          source_type?: string;
          source_url?: string | null;
          starts_at?: string | null;
          team_away?: string | null;
          team_home?: string | null;
          team_ids?: string[] | null;
          thumbnail_url?: string | null;
          title?: string | null;
          updated_at?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'video_moments_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'video_moments_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'video_moments_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'video_moments_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'video_moments_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'video_moments_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'video_moments_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'video_moments_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      watch_event_participations: {
        Row: {
          id: string;
          status: string;
          user_id: string;
          watch_event_id: string;
        };
        Insert: {
          id?: string;
          status: string;
          user_id: string;
          watch_event_id: string;
        };
        Update: {
          id?: string;
          status?: string;
          user_id?: string;
          watch_event_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'watch_event_participations_watch_event_id_fkey';
            columns: ['watch_event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_event_participations_watch_event_id_fkey';
            columns: ['watch_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'watch_event_participations_watch_event_id_fkey';
            columns: ['watch_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
        ];
      };
      watch_events: {
        Row: {
          admin1_key: string | null;
          audience_tags: string[];
          awaits_change_review: boolean;
          borough_key: string | null;
          checkin_count: number;
          city_key: string | null;
          city_name: string | null;
          comment_count: number;
          commenter_count: number;
          community_confirmed_at: string | null;
          country_code: string | null;
          created_at: string;
          created_by: string | null;
          creator_media_asset_id: string | null;
          curator_pick: boolean;
          dedupe_status: string;
          deleted_at: string | null;
          description: string | null;
          discovery_entity_kind: string | null;
          display_title: string | null;
          display_venue_name: string | null;
          duplicate_of_event_id: string | null;
          effective_ends_at: string | null;
          ends_at: string | null;
          event_category: string | null;
          event_subcategory: string | null;
          external_event_id: string | null;
          fallback_image_key: string | null;
          feature_tags: string[];
          going_count: number;
          guest_approval_required: boolean;
          hidden_reason: string | null;
          hide_guest_list: boolean;
          id: string;
          image_is_fallback: boolean;
          image_source: string | null;
          image_status: string | null;
          image_url: string | null;
          is_festival_hub: boolean;
          is_full: boolean;
          is_general_event: boolean;
          is_listed: boolean;
          is_location_hidden: boolean;
          is_public: boolean;
          is_released: boolean;
          is_super_bowl_event: boolean;
          is_world_cup_event: boolean;
          lat: number | null;
          like_count: number;
          listed_capacity: number | null;
          lng: number | null;
          local_pick: boolean;
          location_confidence: number | null;
          location_source: string | null;
          match_id: string | null;
          maybe_count: number;
          metro_key: string | null;
          neighborhood: string | null;
          neighborhood_key: string | null;
          official_source: string | null;
          official_verified_at: string | null;
          organizer_id: string | null;
          organizer_name: string | null;
          parent_festival_event_id: string | null;
          plus_ones_allowed: boolean;
          previous_starts_at: string | null;
          repost_count: number;
          review_status: string;
          rsvp_closes_at: string | null;
          save_count: number;
          source: string | null;
          source_event_id: string | null;
          source_name: string | null;
          source_payload: NonNullable<Json>;
          source_url: string | null;
          source_venue_name: string | null;
          starts_at: string | null;
          status: string;
          taken_places: number;
          takes_place: boolean;
          ticket_price_text: string | null;
          ticket_required: boolean | null;
          ticket_url: string | null;
          timezone: string | null;
          title: string;
          trust_badge: string | null;
          trust_score: number | null;
          updated_at: string;
          venue_address: string | null;
          venue_name: string | null;
          venue_verified_at: string | null;
          verification_requested_at: string | null;
          verification_status: string;
          vibe_tags: string[];
          view_count: number;
          visibility: string;
          watch_place_id: string | null;
        };
        Insert: {
          admin1_key?: string | null;
          audience_tags?: string[];
          awaits_change_review?: boolean;
          borough_key?: string | null;
          checkin_count?: number;
          city_key?: string | null;
          city_name?: string | null;
          comment_count?: number;
          commenter_count?: number;
          community_confirmed_at?: string | null;
          country_code?: string | null;
          created_at?: string;
          created_by?: string | null;
          creator_media_asset_id?: string | null;
          curator_pick?: boolean;
          dedupe_status?: string;
          deleted_at?: string | null;
          description?: string | null;
          discovery_entity_kind?: string | null;
          display_title?: string | null;
          display_venue_name?: string | null;
          duplicate_of_event_id?: string | null;
          effective_ends_at?: string | null;
          ends_at?: string | null;
          event_category?: string | null;
          event_subcategory?: string | null;
          external_event_id?: string | null;
          fallback_image_key?: string | null;
          feature_tags?: string[];
          going_count?: number;
          guest_approval_required?: boolean;
          hidden_reason?: string | null;
          hide_guest_list?: boolean;
          id?: string;
          image_is_fallback?: boolean;
          image_source?: string | null;
          image_status?: string | null;
          image_url?: string | null;
          is_festival_hub?: boolean;
          is_full?: never;
          is_general_event?: boolean;
          is_listed?: never;
          is_location_hidden?: boolean;
          is_public?: never;
          is_released?: never;
          is_super_bowl_event?: never;
          is_world_cup_event?: boolean;
          lat?: number | null;
          like_count?: number;
          listed_capacity?: number | null;
          lng?: number | null;
          local_pick?: boolean;
          location_confidence?: number | null;
          location_source?: string | null;
          match_id?: string | null;
          maybe_count?: number;
          metro_key?: string | null;
          neighborhood?: string | null;
          neighborhood_key?: string | null;
          official_source?: string | null;
          official_verified_at?: string | null;
          organizer_id?: string | null;
          organizer_name?: string | null;
          parent_festival_event_id?: string | null;
          plus_ones_allowed?: boolean;
          previous_starts_at?: string | null;
          repost_count?: number;
          review_status?: string;
          rsvp_closes_at?: string | null;
          save_count?: number;
          source?: string | null;
          source_event_id?: string | null;
          source_name?: string | null;
          source_payload?: NonNullable<Json>;
          source_url?: string | null;
          source_venue_name?: string | null;
          starts_at?: string | null;
          status?: string;
          taken_places?: number;
          takes_place?: never;
          ticket_price_text?: string | null;
          ticket_required?: boolean | null;
          ticket_url?: string | null;
          timezone?: string | null;
          title: string;
          trust_badge?: string | null;
          trust_score?: number | null;
          updated_at?: string;
          venue_address?: string | null;
          venue_name?: string | null;
          venue_verified_at?: string | null;
          verification_requested_at?: string | null;
          verification_status?: string;
          vibe_tags?: string[];
          view_count?: number;
          visibility?: string;
          watch_place_id?: string | null;
        };
        Update: {
          admin1_key?: string | null;
          audience_tags?: string[];
          awaits_change_review?: boolean;
          borough_key?: string | null;
          checkin_count?: number;
          city_key?: string | null;
          city_name?: string | null;
          comment_count?: number;
          commenter_count?: number;
          community_confirmed_at?: string | null;
          country_code?: string | null;
          created_at?: string;
          created_by?: string | null;
          creator_media_asset_id?: string | null;
          curator_pick?: boolean;
          dedupe_status?: string;
          deleted_at?: string | null;
          description?: string | null;
          discovery_entity_kind?: string | null;
          display_title?: string | null;
          display_venue_name?: string | null;
          duplicate_of_event_id?: string | null;
          effective_ends_at?: string | null;
          ends_at?: string | null;
          event_category?: string | null;
          event_subcategory?: string | null;
          external_event_id?: string | null;
          fallback_image_key?: string | null;
          feature_tags?: string[];
          going_count?: number;
          guest_approval_required?: boolean;
          hidden_reason?: string | null;
          hide_guest_list?: boolean;
          id?: string;
          image_is_fallback?: boolean;
          image_source?: string | null;
          image_status?: string | null;
          image_url?: string | null;
          is_festival_hub?: boolean;
          is_full?: never;
          is_general_event?: boolean;
          is_listed?: never;
          is_location_hidden?: boolean;
          is_public?: never;
          is_released?: never;
          is_super_bowl_event?: never;
          is_world_cup_event?: boolean;
          lat?: number | null;
          like_count?: number;
          listed_capacity?: number | null;
          lng?: number | null;
          local_pick?: boolean;
          location_confidence?: number | null;
          location_source?: string | null;
          match_id?: string | null;
          maybe_count?: number;
          metro_key?: string | null;
          neighborhood?: string | null;
          neighborhood_key?: string | null;
          official_source?: string | null;
          official_verified_at?: string | null;
          organizer_id?: string | null;
          organizer_name?: string | null;
          parent_festival_event_id?: string | null;
          plus_ones_allowed?: boolean;
          previous_starts_at?: string | null;
          repost_count?: number;
          review_status?: string;
          rsvp_closes_at?: string | null;
          save_count?: number;
          source?: string | null;
          source_event_id?: string | null;
          source_name?: string | null;
          source_payload?: NonNullable<Json>;
          source_url?: string | null;
          source_venue_name?: string | null;
          starts_at?: string | null;
          status?: string;
          taken_places?: number;
          takes_place?: never;
          ticket_price_text?: string | null;
          ticket_required?: boolean | null;
          ticket_url?: string | null;
          timezone?: string | null;
          title?: string;
          trust_badge?: string | null;
          trust_score?: number | null;
          updated_at?: string;
          venue_address?: string | null;
          venue_name?: string | null;
          venue_verified_at?: string | null;
          verification_requested_at?: string | null;
          verification_status?: string;
          vibe_tags?: string[];
          view_count?: number;
          visibility?: string;
          watch_place_id?: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'watch_events_duplicate_of_event_id_fkey';
            columns: ['duplicate_of_event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_duplicate_of_event_id_fkey';
            columns: ['duplicate_of_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'watch_events_duplicate_of_event_id_fkey';
            columns: ['duplicate_of_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_match_id_fkey';
            columns: ['match_id'];
            isOneToOne: false;
            referencedRelation: 'matches';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_organizer_id_fkey';
            columns: ['organizer_id'];
            isOneToOne: false;
            referencedRelation: 'organizers';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_parent_festival_event_id_fkey';
            columns: ['parent_festival_event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_parent_festival_event_id_fkey';
            columns: ['parent_festival_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'watch_events_parent_festival_event_id_fkey';
            columns: ['parent_festival_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'watch_events_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      watch_place_affiliations: {
        Row: {
          confidence_score: number | null;
          scene_id: string;
          watch_place_id: string;
        };
        Insert: {
          confidence_score?: number | null;
          scene_id: string;
          watch_place_id: string;
        };
        Update: {
          confidence_score?: number | null;
          scene_id?: string;
          watch_place_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'watch_place_affiliations_scene_id_fkey';
            columns: ['scene_id'];
            isOneToOne: false;
            referencedRelation: 'scenes';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_place_affiliations_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_place_affiliations_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_place_affiliations_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_place_affiliations_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'watch_place_affiliations_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      watch_place_labels: {
        Row: {
          label_display: string | null;
          label_type: string;
          label_value: string;
          place_id: string;
        };
        Insert: {
          label_display?: string | null;
          label_type: string;
          label_value: string;
          place_id: string;
        };
        Update: {
          label_display?: string | null;
          label_type?: string;
          label_value?: string;
          place_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'watch_place_labels_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_place_labels_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_place_labels_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_place_labels_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'watch_place_labels_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      watch_places: {
        Row: {
          address_display: string | null;
          admin1_key: string | null;
          audience_tags: string[];
          borough_key: string | null;
          city_key: string | null;
          city_name: string | null;
          country_code: string | null;
          created_at: string;
          created_by: string | null;
          feature_tags: string[];
          general_venue_review_status: string | null;
          hero_image_url: string | null;
          id: string;
          image_is_fallback: boolean;
          image_provenance: string | null;
          image_source: string | null;
          image_source_type: string | null;
          image_status: string | null;
          image_url: string | null;
          is_active: boolean;
          is_listed: boolean;
          lat: number | null;
          lng: number | null;
          merged_into_place_id: string | null;
          name: string;
          neighborhood: string | null;
          neighborhood_key: string | null;
          parent_watch_place_id: string | null;
          phone: string | null;
          place_category: string | null;
          same_address_group: string | null;
          source_name: string | null;
          source_place_id: string | null;
          submission_status: string;
          trust_score: number | null;
          updated_at: string;
          venue_role: string | null;
          venue_type: string | null;
          verification: string | null;
          verification_level: number;
          verification_status: string | null;
          website_url: string | null;
        };
        Insert: {
          address_display?: string | null;
          admin1_key?: string | null;
          audience_tags?: string[];
          borough_key?: string | null;
          city_key?: string | null;
          city_name?: string | null;
          country_code?: string | null;
          created_at?: string;
          created_by?: string | null;
          feature_tags?: string[];
          general_venue_review_status?: string | null;
          hero_image_url?: string | null;
          id?: string;
          image_is_fallback?: boolean;
          image_provenance?: string | null;
          image_source?: string | null;
          image_source_type?: string | null;
          image_status?: string | null;
          image_url?: string | null;
          is_active?: boolean;
          is_listed?: never;
          lat?: number | null;
          lng?: number | null;
          merged_into_place_id?: string | null;
          name: string;
          neighborhood?: string | null;
          neighborhood_key?: string | null;
          parent_watch_place_id?: string | null;
          phone?: string | null;
          place_category?: string | null;
          same_address_group?: string | null;
          source_name?: string | null;
          source_place_id?: string | null;
          submission_status?: string;
          trust_score?: number | null;
          updated_at?: string;
          venue_role?: string | null;
          venue_type?: string | null;
          verification?: string | null;
          verification_level?: number;
          verification_status?: string | null;
          website_url?: string | null;
        };
        Update: {
          address_display?: string | null;
          admin1_key?: string | null;
          audience_tags?: string[];
          borough_key?: string | null;
          city_key?: string | null;
          city_name?: string | null;
          country_code?: string | null;
          created_at?: string;
          created_by?: string | null;
          feature_tags?: string[];
          general_venue_review_status?: string | null;
          hero_image_url?: string | null;
          id?: string;
          image_is_fallback?: boolean;
          image_provenance?: string | null;
          image_source?: string | null;
          image_source_type?: string | null;
          image_status?: string | null;
          image_url?: string | null;
          is_active?: boolean;
          is_listed?: never;
          lat?: number | null;
          lng?: number | null;
          merged_into_place_id?: string | null;
          name?: string;
          neighborhood?: string | null;
          neighborhood_key?: string | null;
          parent_watch_place_id?: string | null;
          phone?: string | null;
          place_category?: string | null;
          same_address_group?: string | null;
          source_name?: string | null;
          source_place_id?: string | null;
          submission_status?: string;
          trust_score?: number | null;
          updated_at?: string;
          venue_role?: string | null;
          venue_type?: string | null;
          verification?: string | null;
          verification_level?: number;
          verification_status?: string | null;
          website_url?: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      world_cup_hub_cache: {
        Row: {
          admin_boost: number | null;
          city_key: string | null;
          energy_label: string | null;
          event_id: string | null;
          id: string;
          is_active: boolean;
          match_id: string | null;
          place_id: string | null;
          rank: number | null;
          reason: string | null;
          score: number | null;
          section: string;
          subtitle: string | null;
          team_code: string | null;
          title: string | null;
        };
        Insert: {
          admin_boost?: number | null;
          city_key?: string | null;
          energy_label?: string | null;
          event_id?: string | null;
          id?: string;
          is_active?: boolean;
          match_id?: string | null;
          place_id?: string | null;
          rank?: number | null;
          reason?: string | null;
          score?: number | null;
          section: string;
          subtitle?: string | null;
          team_code?: string | null;
          title?: string | null;
        };
        Update: {
          admin_boost?: number | null;
          city_key?: string | null;
          energy_label?: string | null;
          event_id?: string | null;
          id?: string;
          is_active?: boolean;
          match_id?: string | null;
          place_id?: string | null;
          rank?: number | null;
          reason?: string | null;
          score?: number | null;
          section?: string;
          subtitle?: string | null;
          team_code?: string | null;
          title?: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'world_cup_hub_cache_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'world_cup_hub_cache_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'world_cup_hub_cache_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'world_cup_hub_cache_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'world_cup_hub_cache_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'world_cup_hub_cache_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'world_cup_hub_cache_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'world_cup_hub_cache_place_id_fkey';
            columns: ['place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      youtube_video_signals: {
        Row: {
          channel_id: string | null;
          channel_title: string | null;
          city_key: string | null;
          created_at: string;
          description: string | null;
          embed_url: string | null;
          event_id: string | null;
          id: string;
          live_status: string;
          published_at: string | null;
          relevance_score: number;
          source_query: string | null;
          team_key: string | null;
          thumbnail_url: string | null;
          title: string | null;
          updated_at: string;
          watch_place_id: string | null;
          watch_url: string | null;
          youtube_video_id: string;
        };
        Insert: {
          channel_id?: string | null;
          channel_title?: string | null;
          city_key?: string | null;
          created_at?: string;
          description?: string | null;
          embed_url?: string | null;
          event_id?: string | null;
          id?: string;
          live_status?: string;
          published_at?: string | null;
          relevance_score?: number;
          source_query?: string | null;
          team_key?: string | null;
          thumbnail_url?: string | null;
          title?: string | null;
          updated_at?: string;
          watch_place_id?: string | null;
          watch_url?: string | null;
          youtube_video_id: string;
        };
        Update: {
          channel_id?: string | null;
          channel_title?: string | null;
          city_key?: string | null;
          created_at?: string;
          description?: string | null;
          embed_url?: string | null;
          event_id?: string | null;
          id?: string;
          live_status?: string;
          published_at?: string | null;
          relevance_score?: number;
          source_query?: string | null;
          team_key?: string | null;
          thumbnail_url?: string | null;
          title?: string | null;
          updated_at?: string;
          watch_place_id?: string | null;
          watch_url?: string | null;
          youtube_video_id?: string;
        };
        Relationships: [
          {
            foreignKeyName: 'youtube_video_signals_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'youtube_video_signals_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'youtube_video_signals_event_id_fkey';
            columns: ['event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'youtube_video_signals_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'youtube_video_signals_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'youtube_video_signals_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'youtube_video_signals_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'youtube_video_signals_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
    };
    Views: {
      city_activity_summary: {
        Row: {
          active_watch_event_count: number | null;
          active_watch_place_count: number | null;
          city_key: string | null;
          live_count: number | null;
        };
        Relationships: [];
      };
      curated_list_cards: {
        Row: {
          city_key: string | null;
          cover_image_url: string | null;
          curator_claimed_by_user_id: string | null;
          curator_entity_id: string | null;
          curator_entity_type: string | null;
          curator_name: string | null;
          description: string | null;
          holds_items: boolean | null;
          id: string | null;
          is_hidden: boolean | null;
          item_count: number | null;
          published_at: string | null;
          source_url: string | null;
          title: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'curated_lists_city_key_fkey';
            columns: ['city_key'];
            isOneToOne: false;
            referencedRelation: 'discovery_cities';
            referencedColumns: ['city_key'];
          },
          {
            foreignKeyName: 'curated_lists_city_key_fkey';
            columns: ['city_key'];
            isOneToOne: false;
            referencedRelation: 'global_city_map_points';
            referencedColumns: ['city_key'];
          },
          {
            foreignKeyName: 'curated_lists_curator_entity_id_fkey';
            columns: ['curator_entity_id'];
            isOneToOne: false;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
        ];
      };
      global_city_map_points: {
        Row: {
          city: string | null;
          city_key: string | null;
          country: string | null;
          events_count: number | null;
          is_major_city: boolean | null;
          is_world_cup_host: boolean | null;
          latitude: number | null;
          live_count: number | null;
          longitude: number | null;
          pulse_label: string | null;
          pulse_score: number | null;
          region: string | null;
          watch_spots_count: number | null;
        };
        Relationships: [];
      };
      global_country_rollups: {
        Row: {
          centroid_lat: number | null;
          centroid_lng: number | null;
          country_name: string | null;
          event_count: number | null;
          live_count: number | null;
          pulse_score: number | null;
          top_cities: Json | null;
          watch_spot_count: number | null;
        };
        Relationships: [];
      };
      hospitality_events_public: {
        Row: {
          address: string | null;
          age_restriction: string | null;
          categories: string[] | null;
          city: string | null;
          city_key: string | null;
          display_image_url: string | null;
          ends_at: string | null;
          group_name: string | null;
          id: string | null;
          image_source: string | null;
          is_published: boolean | null;
          lat: number | null;
          listing_disclaimer: string | null;
          lng: number | null;
          official_source_url: string | null;
          price_text: string | null;
          reservation_url: string | null;
          source_attribution: string | null;
          source_group_id: string | null;
          starts_at: string | null;
          state: string | null;
          summary: string | null;
          ticket_url: string | null;
          title: string | null;
          venue_name: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'hospitality_events_source_group_id_fkey';
            columns: ['source_group_id'];
            isOneToOne: false;
            referencedRelation: 'hospitality_groups';
            referencedColumns: ['id'];
          },
        ];
      };
      launch_ranked_watch_places: {
        Row: {
          address_display: string | null;
          admin1_key: string | null;
          audience_tags: string[] | null;
          borough_key: string | null;
          city_key: string | null;
          city_name: string | null;
          city_rank: number | null;
          country_code: string | null;
          feature_tags: string[] | null;
          general_venue_review_status: string | null;
          hero_image_url: string | null;
          id: string | null;
          image_is_fallback: boolean | null;
          image_provenance: string | null;
          image_source: string | null;
          image_source_type: string | null;
          image_status: string | null;
          image_url: string | null;
          is_active: boolean | null;
          lat: number | null;
          lng: number | null;
          merged_into_place_id: string | null;
          name: string | null;
          neighborhood: string | null;
          neighborhood_key: string | null;
          parent_watch_place_id: string | null;
          phone: string | null;
          place_category: string | null;
          same_address_group: string | null;
          source_name: string | null;
          source_place_id: string | null;
          submission_status: string | null;
          trust_score: number | null;
          venue_role: string | null;
          venue_type: string | null;
          verification: string | null;
          verification_level: number | null;
          verification_status: string | null;
          website_url: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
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
      public_event_cards: {
        Row: {
          admin1_key: string | null;
          audience_tags: string[] | null;
          borough_key: string | null;
          checkin_count: number | null;
          city_key: string | null;
          city_name: string | null;
          comment_count: number | null;
          community_confirmed_at: string | null;
          country_code: string | null;
          created_at: string | null;
          created_by: string | null;
          curator_pick: boolean | null;
          dedupe_status: string | null;
          deleted_at: string | null;
          description: string | null;
          discovery_entity_kind: string | null;
          display_title: string | null;
          display_venue_name: string | null;
          duplicate_of_event_id: string | null;
          effective_ends_at: string | null;
          ends_at: string | null;
          event_category: string | null;
          event_subcategory: string | null;
          external_event_id: string | null;
          fallback_image_key: string | null;
          feature_tags: string[] | null;
          going_count: number | null;
          guest_approval_required: boolean | null;
          hide_guest_list: boolean | null;
          id: string | null;
          image_is_fallback: boolean | null;
          image_source: string | null;
          image_status: string | null;
          image_url: string | null;
          is_festival_hub: boolean | null;
          is_general_event: boolean | null;
          is_listed: boolean | null;
          is_location_hidden: boolean | null;
          is_world_cup_event: boolean | null;
          lat: number | null;
          like_count: number | null;
          listed_capacity: number | null;
          lng: number | null;
          local_pick: boolean | null;
          location_confidence: number | null;
          location_source: string | null;
          match_id: string | null;
          maybe_count: number | null;
          metro_key: string | null;
          neighborhood: string | null;
          neighborhood_key: string | null;
          official_source: string | null;
          official_verified_at: string | null;
          organizer_id: string | null;
          organizer_name: string | null;
          parent_festival_event_id: string | null;
          plus_ones_allowed: boolean | null;
          previous_starts_at: string | null;
          repost_count: number | null;
          review_status: string | null;
          rsvp_closes_at: string | null;
          save_count: number | null;
          source: string | null;
          source_event_id: string | null;
          source_name: string | null;
          source_payload: Json | null;
          source_url: string | null;
          source_venue_name: string | null;
          starts_at: string | null;
          status: string | null;
          ticket_price_text: string | null;
          ticket_required: boolean | null;
          ticket_url: string | null;
          timezone: string | null;
          title: string | null;
          trust_badge: string | null;
          trust_score: number | null;
          updated_at: string | null;
          venue_address: string | null;
          venue_name: string | null;
          venue_verified_at: string | null;
          verification_status: string | null;
          vibe_tags: string[] | null;
          view_count: number | null;
          visibility: string | null;
          watch_place_id: string | null;
        };
        Insert: {
          admin1_key?: string | null;
          audience_tags?: string[] | null;
          borough_key?: string | null;
          checkin_count?: number | null;
          city_key?: string | null;
          city_name?: string | null;
          comment_count?: number | null;
          community_confirmed_at?: string | null;
          country_code?: string | null;
          created_at?: string | null;
          created_by?: string | null;
          curator_pick?: boolean | null;
          dedupe_status?: string | null;
          deleted_at?: string | null;
          description?: string | null;
          discovery_entity_kind?: string | null;
          display_title?: string | null;
          display_venue_name?: string | null;
          duplicate_of_event_id?: string | null;
          effective_ends_at?: string | null;
          ends_at?: string | null;
          event_category?: string | null;
          event_subcategory?: string | null;
          external_event_id?: string | null;
          fallback_image_key?: string | null;
          feature_tags?: string[] | null;
          going_count?: number | null;
          guest_approval_required?: boolean | null;
          hide_guest_list?: boolean | null;
          id?: string | null;
          image_is_fallback?: boolean | null;
          image_source?: string | null;
          image_status?: string | null;
          image_url?: string | null;
          is_festival_hub?: boolean | null;
          is_general_event?: boolean | null;
          is_listed?: boolean | null;
          is_location_hidden?: boolean | null;
          is_world_cup_event?: boolean | null;
          lat?: number | null;
          like_count?: number | null;
          listed_capacity?: number | null;
          lng?: number | null;
          local_pick?: boolean | null;
          location_confidence?: number | null;
          location_source?: string | null;
          match_id?: string | null;
          maybe_count?: number | null;
          metro_key?: string | null;
          neighborhood?: string | null;
          neighborhood_key?: string | null;
          official_source?: string | null;
          official_verified_at?: string | null;
          organizer_id?: string | null;
          organizer_name?: string | null;
          parent_festival_event_id?: string | null;
          plus_ones_allowed?: boolean | null;
          previous_starts_at?: string | null;
          repost_count?: number | null;
          review_status?: string | null;
          rsvp_closes_at?: string | null;
          save_count?: number | null;
          source?: string | null;
          source_event_id?: string | null;
          source_name?: string | null;
          source_payload?: Json | null;
          source_url?: string | null;
          source_venue_name?: string | null;
          starts_at?: string | null;
          status?: string | null;
          ticket_price_text?: string | null;
          ticket_required?: boolean | null;
          ticket_url?: string | null;
          timezone?: string | null;
          title?: string | null;
          trust_badge?: string | null;
          trust_score?: number | null;
          updated_at?: string | null;
          venue_address?: string | null;
          venue_name?: string | null;
          venue_verified_at?: string | null;
          verification_status?: string | null;
          vibe_tags?: string[] | null;
          view_count?: number | null;
          visibility?: string | null;
          watch_place_id?: string | null;
        };
        Update: {
          admin1_key?: string | null;
          audience_tags?: string[] | null;
          borough_key?: string | null;
          checkin_count?: number | null;
          city_key?: string | null;
          city_name?: string | null;
          comment_count?: number | null;
          community_confirmed_at?: string | null;
          country_code?: string | null;
          created_at?: string | null;
          created_by?: string | null;
          curator_pick?: boolean | null;
          dedupe_status?: string | null;
          deleted_at?: string | null;
          description?: string | null;
          discovery_entity_kind?: string | null;
          display_title?: string | null;
          display_venue_name?: string | null;
          duplicate_of_event_id?: string | null;
          effective_ends_at?: string | null;
          ends_at?: string | null;
          event_category?: string | null;
          event_subcategory?: string | null;
          external_event_id?: string | null;
          fallback_image_key?: string | null;
          feature_tags?: string[] | null;
          going_count?: number | null;
          guest_approval_required?: boolean | null;
          hide_guest_list?: boolean | null;
          id?: string | null;
          image_is_fallback?: boolean | null;
          image_source?: string | null;
          image_status?: string | null;
          image_url?: string | null;
          is_festival_hub?: boolean | null;
          is_general_event?: boolean | null;
          is_listed?: boolean | null;
          is_location_hidden?: boolean | null;
          is_world_cup_event?: boolean | null;
          lat?: number | null;
          like_count?: number | null;
          listed_capacity?: number | null;
          lng?: number | null;
          local_pick?: boolean | null;
          location_confidence?: number | null;
          location_source?: string | null;
          match_id?: string | null;
          maybe_count?: number | null;
          metro_key?: string | null;
          neighborhood?: string | null;
          neighborhood_key?: string | null;
          official_source?: string | null;
          official_verified_at?: string | null;
          organizer_id?: string | null;
          organizer_name?: string | null;
          parent_festival_event_id?: string | null;
          plus_ones_allowed?: boolean | null;
          previous_starts_at?: string | null;
          repost_count?: number | null;
          review_status?: string | null;
          rsvp_closes_at?: string | null;
          save_count?: number | null;
          source?: string | null;
          source_event_id?: string | null;
          source_name?: string | null;
          source_payload?: Json | null;
          source_url?: string | null;
          source_venue_name?: string | null;
          starts_at?: string | null;
          status?: string | null;
          ticket_price_text?: string | null;
          ticket_required?: boolean | null;
          ticket_url?: string | null;
          timezone?: string | null;
          title?: string | null;
          trust_badge?: string | null;
          trust_score?: number | null;
          updated_at?: string | null;
          venue_address?: string | null;
          venue_name?: string | null;
          venue_verified_at?: string | null;
          verification_status?: string | null;
          vibe_tags?: string[] | null;
          view_count?: number | null;
          visibility?: string | null;
          watch_place_id?: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'watch_events_duplicate_of_event_id_fkey';
            columns: ['duplicate_of_event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_duplicate_of_event_id_fkey';
            columns: ['duplicate_of_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'watch_events_duplicate_of_event_id_fkey';
            columns: ['duplicate_of_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_match_id_fkey';
            columns: ['match_id'];
            isOneToOne: false;
            referencedRelation: 'matches';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_organizer_id_fkey';
            columns: ['organizer_id'];
            isOneToOne: false;
            referencedRelation: 'organizers';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_parent_festival_event_id_fkey';
            columns: ['parent_festival_event_id'];
            isOneToOne: false;
            referencedRelation: 'public_event_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_parent_festival_event_id_fkey';
            columns: ['parent_festival_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_event_counts';
            referencedColumns: ['watch_event_id'];
          },
          {
            foreignKeyName: 'watch_events_parent_festival_event_id_fkey';
            columns: ['parent_festival_event_id'];
            isOneToOne: false;
            referencedRelation: 'watch_events';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_events_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'watch_events_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      public_place_cards: {
        Row: {
          address_display: string | null;
          admin1_key: string | null;
          audience_tags: string[] | null;
          borough_key: string | null;
          city_key: string | null;
          city_name: string | null;
          country_code: string | null;
          feature_tags: string[] | null;
          general_venue_review_status: string | null;
          hero_image_url: string | null;
          id: string | null;
          image_is_fallback: boolean | null;
          image_provenance: string | null;
          image_source: string | null;
          image_source_type: string | null;
          image_status: string | null;
          image_url: string | null;
          is_active: boolean | null;
          lat: number | null;
          lng: number | null;
          merged_into_place_id: string | null;
          name: string | null;
          neighborhood: string | null;
          neighborhood_key: string | null;
          parent_watch_place_id: string | null;
          phone: string | null;
          place_category: string | null;
          same_address_group: string | null;
          source_name: string | null;
          source_place_id: string | null;
          submission_status: string | null;
          trust_score: number | null;
          venue_role: string | null;
          venue_type: string | null;
          verification: string | null;
          verification_level: number | null;
          verification_status: string | null;
          website_url: string | null;
        };
        Insert: {
          address_display?: string | null;
          admin1_key?: string | null;
          audience_tags?: string[] | null;
          borough_key?: string | null;
          city_key?: string | null;
          city_name?: string | null;
          country_code?: string | null;
          feature_tags?: string[] | null;
          general_venue_review_status?: string | null;
          hero_image_url?: string | null;
          id?: string | null;
          image_is_fallback?: boolean | null;
          image_provenance?: string | null;
          image_source?: string | null;
          image_source_type?: string | null;
          image_status?: string | null;
          image_url?: string | null;
          is_active?: boolean | null;
          lat?: number | null;
          lng?: number | null;
          merged_into_place_id?: string | null;
          name?: string | null;
          neighborhood?: string | null;
          neighborhood_key?: string | null;
          parent_watch_place_id?: string | null;
          phone?: string | null;
          place_category?: string | null;
          same_address_group?: string | null;
          source_name?: string | null;
          source_place_id?: string | null;
          submission_status?: string | null;
          trust_score?: number | null;
          venue_role?: string | null;
          venue_type?: string | null;
          verification?: string | null;
          verification_level?: number | null;
          verification_status?: string | null;
          website_url?: string | null;
        };
        Update: {
          address_display?: string | null;
          admin1_key?: string | null;
          audience_tags?: string[] | null;
          borough_key?: string | null;
          city_key?: string | null;
          city_name?: string | null;
          country_code?: string | null;
          feature_tags?: string[] | null;
          general_venue_review_status?: string | null;
          hero_image_url?: string | null;
          id?: string | null;
          image_is_fallback?: boolean | null;
          image_provenance?: string | null;
          image_source?: string | null;
          image_source_type?: string | null;
          image_status?: string | null;
          image_url?: string | null;
          is_active?: boolean | null;
          lat?: number | null;
          lng?: number | null;
          merged_into_place_id?: string | null;
          name?: string | null;
          neighborhood?: string | null;
          neighborhood_key?: string | null;
          parent_watch_place_id?: string | null;
          phone?: string | null;
          place_category?: string | null;
          same_address_group?: string | null;
          source_name?: string | null;
          source_place_id?: string | null;
          submission_status?: string | null;
          trust_score?: number | null;
          venue_role?: string | null;
          venue_type?: string | null;
          verification?: string | null;
          verification_level?: number | null;
          verification_status?: string | null;
          website_url?: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      public_verified_venue_cards: {
        Row: {
          address_display: string | null;
          admin1_key: string | null;
          audience_tags: string[] | null;
          borough_key: string | null;
          city_key: string | null;
          city_name: string | null;
          country_code: string | null;
          feature_tags: string[] | null;
          general_venue_review_status: string | null;
          hero_image_url: string | null;
          id: string | null;
          image_is_fallback: boolean | null;
          image_provenance: string | null;
          image_source: string | null;
          image_source_type: string | null;
          image_status: string | null;
          image_url: string | null;
          is_active: boolean | null;
          lat: number | null;
          lng: number | null;
          merged_into_place_id: string | null;
          name: string | null;
          neighborhood: string | null;
          neighborhood_key: string | null;
          parent_watch_place_id: string | null;
          phone: string | null;
          place_category: string | null;
          same_address_group: string | null;
          source_name: string | null;
          source_place_id: string | null;
          submission_status: string | null;
          trust_score: number | null;
          venue_role: string | null;
          venue_type: string | null;
          verification: string | null;
          verification_level: number | null;
          verification_status: string | null;
          website_url: string | null;
        };
        Insert: {
          address_display?: string | null;
          admin1_key?: string | null;
          audience_tags?: string[] | null;
          borough_key?: string | null;
          city_key?: string | null;
          city_name?: string | null;
          country_code?: string | null;
          feature_tags?: string[] | null;
          general_venue_review_status?: string | null;
          hero_image_url?: string | null;
          id?: string | null;
          image_is_fallback?: boolean | null;
          image_provenance?: string | null;
          image_source?: string | null;
          image_source_type?: string | null;
          image_status?: string | null;
          image_url?: string | null;
          is_active?: boolean | null;
          lat?: number | null;
          lng?: number | null;
          merged_into_place_id?: string | null;
          name?: string | null;
          neighborhood?: string | null;
          neighborhood_key?: string | null;
          parent_watch_place_id?: string | null;
          phone?: string | null;
          place_category?: string | null;
          same_address_group?: string | null;
          source_name?: string | null;
          source_place_id?: string | null;
          submission_status?: string | null;
          trust_score?: number | null;
          venue_role?: string | null;
          venue_type?: string | null;
          verification?: string | null;
          verification_level?: number | null;
          verification_status?: string | null;
          website_url?: string | null;
        };
        Update: {
          address_display?: string | null;
          admin1_key?: string | null;
          audience_tags?: string[] | null;
          borough_key?: string | null;
          city_key?: string | null;
          city_name?: string | null;
          country_code?: string | null;
          feature_tags?: string[] | null;
          general_venue_review_status?: string | null;
          hero_image_url?: string | null;
          id?: string | null;
          image_is_fallback?: boolean | null;
          image_provenance?: string | null;
          image_source?: string | null;
          image_source_type?: string | null;
          image_status?: string | null;
          image_url?: string | null;
          is_active?: boolean | null;
          lat?: number | null;
          lng?: number | null;
          merged_into_place_id?: string | null;
          name?: string | null;
          neighborhood?: string | null;
          neighborhood_key?: string | null;
          parent_watch_place_id?: string | null;
          phone?: string | null;
          place_category?: string | null;
          same_address_group?: string | null;
          source_name?: string | null;
          source_place_id?: string | null;
          submission_status?: string | null;
          trust_score?: number | null;
          venue_role?: string | null;
          venue_type?: string | null;
          verification?: string | null;
          verification_level?: number | null;
          verification_status?: string | null;
          website_url?: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'watch_places_merged_into_place_id_fkey';
            columns: ['merged_into_place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'watch_places_parent_watch_place_id_fkey';
            columns: ['parent_watch_place_id'];
            isOneToOne: false;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      venue_claims: {
        Row: {
          created_at: string | null;
          id: string | null;
          status: string | null;
          watch_place_id: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'venue_public_entities_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: true;
            referencedRelation: 'launch_ranked_watch_places';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'venue_public_entities_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: true;
            referencedRelation: 'public_place_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'venue_public_entities_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: true;
            referencedRelation: 'public_verified_venue_cards';
            referencedColumns: ['id'];
          },
          {
            foreignKeyName: 'venue_public_entities_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: true;
            referencedRelation: 'venue_discovery_cards';
            referencedColumns: ['watch_place_id'];
          },
          {
            foreignKeyName: 'venue_public_entities_watch_place_id_fkey';
            columns: ['watch_place_id'];
            isOneToOne: true;
            referencedRelation: 'watch_places';
            referencedColumns: ['id'];
          },
        ];
      };
      venue_discovery_cards: {
        Row: {
          accessibility_tags: string[] | null;
          address_display: string | null;
          age_policy: string | null;
          busiest_days: string[] | null;
          capacity: number | null;
          city_name: string | null;
          computed_at: string | null;
          facts_source_url: string | null;
          facts_verified_at: string | null;
          genre_tags: string[] | null;
          historical_event_count: number | null;
          lat: number | null;
          lng: number | null;
          place_category: string | null;
          public_entity_id: string | null;
          space_type: string | null;
          top_event_categories: string[] | null;
          top_vibes: string[] | null;
          typical_scene_tags: string[] | null;
          typical_start_hour_utc: number | null;
          upcoming_event_count: number | null;
          venue_type: string | null;
          watch_place_id: string | null;
        };
        Relationships: [
          {
            foreignKeyName: 'venue_public_entities_public_entity_id_fkey';
            columns: ['public_entity_id'];
            isOneToOne: true;
            referencedRelation: 'public_entities';
            referencedColumns: ['id'];
          },
        ];
      };
      watch_event_counts: {
        Row: {
          going_count: number | null;
          here_now_count: number | null;
          maybe_count: number | null;
          watch_event_id: string | null;
        };
        Insert: {
          going_count?: number | null;
          here_now_count?: never;
          maybe_count?: number | null;
          watch_event_id?: string | null;
        };
        Update: {
          going_count?: number | null;
          here_now_count?: never;
          maybe_count?: number | null;
          watch_event_id?: string | null;
        };
        Relationships: [];
      };
      watch_party_candidates: {
        Row: {
          address_display: string | null;
          city_key: string | null;
          city_name: string | null;
          id: string | null;
          lat: number | null;
          lng: number | null;
          name: string | null;
          public_caption: string | null;
          venue_type: string | null;
        };
        Insert: {
          address_display?: string | null;
          city_key?: string | null;
          city_name?: string | null;
          id?: string | null;
          lat?: number | null;
          lng?: number | null;
          name?: string | null;
          public_caption?: string | null;
          venue_type?: string | null;
        };
        Update: {
          address_display?: string | null;
          city_key?: string | null;
          city_name?: string | null;
          id?: string | null;
          lat?: number | null;
          lng?: number | null;
          name?: string | null;
          public_caption?: string | null;
          venue_type?: string | null;
        };
        Relationships: [];
      };
    };
    Functions: {
      accepts_messages: {
        Args: { p_entity: Database['public']['Tables']['public_entities']['Row'] | null };
        Returns: boolean;
      };
      announce_app_release: { Args: { p_release_id: string | null }; Returns: string };
      attach_clip_to_live_session: {
        Args: { p_clip_id: string | null; p_session_id: string | null };
        Returns: {
          caption: string | null;
          city_key: string;
          clip_count: number;
          country_code: string | null;
          created_at: string;
          created_by: string;
          ended_at: string | null;
          event_id: string | null;
          highlight_score: number;
          id: string;
          last_heartbeat_at: string | null;
          match_id: string | null;
          metadata: NonNullable<Json>;
          place_id: string | null;
          started_at: string;
          status: string;
          team_id: string | null;
          title: string;
          updated_at: string;
          viewer_count: number;
          visibility: string;
        };
        SetofOptions: {
          from: '*';
          to: 'pulse_live_sessions';
          isOneToOne: true;
          isSetofReturn: false;
        };
      };
      can_access_event: { Args: { p_event_id: string | null }; Returns: boolean };
      cancel_creator_media_upload_intent: {
        Args: { p_asset_id: string | null };
        Returns: {
          byte_size: number | null;
          client_upload_id: string;
          created_at: string;
          display_url: string | null;
          id: string;
          is_withheld: boolean;
          media_kind: string;
          mime_type: string | null;
          owner_id: string | null;
          poster_path: string | null;
          poster_url: string | null;
          published_bucket: string | null;
          published_path: string | null;
          quarantine_bucket: string;
          quarantine_path: string;
          scan_frame_paths: string[];
          status: string;
          surface: string;
          updated_at: string;
          visibility: string;
        };
        SetofOptions: {
          from: '*';
          to: 'creator_media_assets';
          isOneToOne: true;
          isSetofReturn: false;
        };
      };
      change_my_notification_settings: {
        Args: { p_changes: Json; p_push_enabled?: boolean | null };
        Returns: Json;
      };
      check_in_at_event: {
        Args: {
          p_accuracy_m: number | null;
          p_event_id: string | null;
          p_lat: number | null;
          p_lng: number | null;
        };
        Returns: Json;
      };
      check_username_available: {
        Args: { p_exclude_user_id?: string | null; p_username: string | null };
        Returns: boolean;
      };
      claim_account_deletions: { Args: Record<PropertyKey, never>; Returns: string[] };
      claim_artist_entity: { Args: { p_entity_id: string | null }; Returns: string };
      claim_creator_media: {
        Args: { p_asset_id?: string | null; p_owner_id?: string | null };
        Returns: {
          byte_size: number | null;
          client_upload_id: string;
          created_at: string;
          display_url: string | null;
          id: string;
          is_withheld: boolean;
          media_kind: string;
          mime_type: string | null;
          owner_id: string | null;
          poster_path: string | null;
          poster_url: string | null;
          published_bucket: string | null;
          published_path: string | null;
          quarantine_bucket: string;
          quarantine_path: string;
          scan_frame_paths: string[];
          status: string;
          surface: string;
          updated_at: string;
          visibility: string;
        }[];
        SetofOptions: {
          from: '*';
          to: 'creator_media_assets';
          isOneToOne: false;
          isSetofReturn: true;
        };
      };
      claim_curator_entity: { Args: { p_entity_id: string | null }; Returns: string };
      claim_my_promoter_entity: {
        Args: { p_bio?: string | null; p_city_name?: string | null; p_display_name: string | null };
        Returns: string;
      };
      claim_organizer_entity: { Args: { p_entity_id: string | null }; Returns: string };
      claim_pushes: {
        Args: Record<PropertyKey, never>;
        Returns: {
          body: string;
          deep_link: string;
          language: string;
          lifetime: number;
          notification_id: string;
          params: Json;
          title: string;
          token: string;
          told: string;
        }[];
      };
      claim_ticketing_syncs: {
        Args: Record<PropertyKey, never>;
        Returns: {
          organizer_id: string;
          sync_id: string;
          token: string;
        }[];
      };
      clear_my_profile_cover: { Args: Record<PropertyKey, never>; Returns: undefined };
      clear_my_scene_status: { Args: Record<PropertyKey, never>; Returns: boolean };
      close_audio_room: { Args: { p_room_id: string | null }; Returns: boolean };
      close_creator_media_run: {
        Args: { p_asset_id: string | null; p_has_failed: boolean | null; p_was_refused?: boolean | null };
        Returns: undefined;
      };
      confirm_creator_media_upload: {
        Args: { p_asset_id: string | null; p_byte_size: number | null; p_scan_frame_paths?: string[] | null };
        Returns: {
          byte_size: number | null;
          client_upload_id: string;
          created_at: string;
          display_url: string | null;
          id: string;
          is_withheld: boolean;
          media_kind: string;
          mime_type: string | null;
          owner_id: string | null;
          poster_path: string | null;
          poster_url: string | null;
          published_bucket: string | null;
          published_path: string | null;
          quarantine_bucket: string;
          quarantine_path: string;
          scan_frame_paths: string[];
          status: string;
          surface: string;
          updated_at: string;
          visibility: string;
        };
        SetofOptions: {
          from: '*';
          to: 'creator_media_assets';
          isOneToOne: true;
          isSetofReturn: false;
        };
      };
      connect_shotgun_organizer: {
        Args: {
          p_api_token: string | null;
          p_public_entity_id: string | null;
          p_shotgun_organizer_id: string | null;
        };
        Returns: string;
      };
      create_creator_media_upload_intent: {
        Args: {
          p_client_upload_id: string | null;
          p_media_kind: string | null;
          p_mime_type: string | null;
          p_published_bucket: string | null;
          p_surface: string | null;
          p_visibility: string | null;
        };
        Returns: {
          asset_id: string;
          quarantine_bucket: string;
          quarantine_path: string;
          status: string;
        }[];
      };
      create_crew: { Args: { p_crew_id?: string | null; p_name: string | null }; Returns: string };
      create_my_curator_organization: {
        Args: {
          p_categories: string[] | null;
          p_city_name: string | null;
          p_entity_id?: string | null;
          p_name: string | null;
          p_website_url?: string | null;
        };
        Returns: string;
      };
      decide_meetup_join: {
        Args: { p_approve: boolean | null; p_plan_id: string | null; p_requester_id: string | null };
        Returns: boolean;
      };
      disconnect_shotgun_organizer: { Args: { p_public_entity_id: string | null }; Returns: string };
      does_email_have_account: { Args: { p_email: string | null }; Returns: boolean };
      drop_push_tokens: { Args: { p_tokens: string[] | null }; Returns: undefined };
      duplicate_my_event: {
        Args: { p_client_publish_id: string | null; p_event_id: string | null };
        Returns: string;
      };
      end_my_stale_pulse_live_sessions: { Args: { p_idle_seconds?: number | null }; Returns: number };
      enqueue_candidate_place_review_system: {
        Args: { p_candidate_place_id: string | null; p_reason: string | null };
        Returns: undefined;
      };
      enqueue_content_promotion_request: {
        Args: {
          p_audience?: string | null;
          p_city_key?: string | null;
          p_content_id: string | null;
          p_content_type: string | null;
        };
        Returns: string;
      };
      enqueue_event_verification_review_system: {
        Args: {
          p_evidence_url?: string | null;
          p_requested_type?: string | null;
          p_watch_event_id: string | null;
        };
        Returns: undefined;
      };
      enqueue_profile_report: {
        Args: { p_reason: string | null; p_reported_user_id: string | null };
        Returns: string;
      };
      enqueue_venue_promo_access_request: { Args: { p_notes?: string | null }; Returns: string };
      enqueue_watch_event_review_system: {
        Args: { p_reason?: string | null; p_watch_event_id: string | null };
        Returns: undefined;
      };
      ensure_welcome_notification: {
        Args: { p_body: string | null; p_title: string | null };
        Returns: string;
      };
      fail_ticketing_sync: { Args: { p_code: string | null; p_sync_id: string | null }; Returns: undefined };
      find_changed_events: {
        Args: { p_event_ids: string[] | null; p_versions: string[] | null };
        Returns: {
          card: Json;
          event_id: string;
        }[];
      };
      find_open_candidate_place: { Args: { p_candidate_key: string | null }; Returns: string };
      finish_comment_photo_publication: {
        Args: { p_id: string | null; p_public_url: string | null };
        Returns: undefined;
      };
      finish_creator_media_scan: {
        Args: {
          p_asset_id: string | null;
          p_auto_approve: boolean | null;
          p_mime_type: string | null;
          p_path: string | null;
          p_poster_path: string | null;
        };
        Returns: string;
      };
      finish_profile_photo_publication: {
        Args: { p_id: string | null; p_public_url: string | null };
        Returns: undefined;
      };
      get_audio_room_roster: {
        Args: { p_room_id: string | null };
        Returns: {
          avatar_url: string;
          display_name: string;
          hand_raised_at: string;
          joined_at: string;
          left_at: string;
          muted: boolean;
          role: string;
          room_id: string;
          user_id: string;
        }[];
      };
      get_comment_reactions: {
        Args: { p_comment_ids: string[] | null };
        Returns: {
          comment_id: string;
          given_by_me: boolean;
          given_count: number;
          reaction: string;
        }[];
      };
      get_curator_event_count: { Args: { p_entity_id: string | null }; Returns: number };
      get_curator_follower_count: { Args: { p_entity_id: string | null }; Returns: number };
      get_entity_analytics: { Args: { p_entity_id: string | null; p_since?: string | null }; Returns: Json };
      get_entity_event_analytics: {
        Args: { p_entity_id: string | null; p_since?: string | null };
        Returns: Json;
      };
      get_entity_events: {
        Args: { p_entity_id: string | null };
        Returns: {
          admin1_key: string | null;
          audience_tags: string[];
          awaits_change_review: boolean;
          borough_key: string | null;
          checkin_count: number;
          city_key: string | null;
          city_name: string | null;
          comment_count: number;
          commenter_count: number;
          community_confirmed_at: string | null;
          country_code: string | null;
          created_at: string;
          created_by: string | null;
          creator_media_asset_id: string | null;
          curator_pick: boolean;
          dedupe_status: string;
          deleted_at: string | null;
          description: string | null;
          discovery_entity_kind: string | null;
          display_title: string | null;
          display_venue_name: string | null;
          duplicate_of_event_id: string | null;
          effective_ends_at: string | null;
          ends_at: string | null;
          event_category: string | null;
          event_subcategory: string | null;
          external_event_id: string | null;
          fallback_image_key: string | null;
          feature_tags: string[];
          going_count: number;
          guest_approval_required: boolean;
          hidden_reason: string | null;
          hide_guest_list: boolean;
          id: string;
          image_is_fallback: boolean;
          image_source: string | null;
          image_status: string | null;
          image_url: string | null;
          is_festival_hub: boolean;
          is_full: boolean;
          is_general_event: boolean;
          is_listed: boolean;
          is_location_hidden: boolean;
          is_public: boolean;
          is_released: boolean;
          is_super_bowl_event: boolean;
          is_world_cup_event: boolean;
          lat: number | null;
          like_count: number;
          listed_capacity: number | null;
          lng: number | null;
          local_pick: boolean;
          location_confidence: number | null;
          location_source: string | null;
          match_id: string | null;
          maybe_count: number;
          metro_key: string | null;
          neighborhood: string | null;
          neighborhood_key: string | null;
          official_source: string | null;
          official_verified_at: string | null;
          organizer_id: string | null;
          organizer_name: string | null;
          parent_festival_event_id: string | null;
          plus_ones_allowed: boolean;
          previous_starts_at: string | null;
          repost_count: number;
          review_status: string;
          rsvp_closes_at: string | null;
          save_count: number;
          source: string | null;
          source_event_id: string | null;
          source_name: string | null;
          source_payload: NonNullable<Json>;
          source_url: string | null;
          source_venue_name: string | null;
          starts_at: string | null;
          status: string;
          taken_places: number;
          takes_place: boolean;
          ticket_price_text: string | null;
          ticket_required: boolean | null;
          ticket_url: string | null;
          timezone: string | null;
          title: string;
          trust_badge: string | null;
          trust_score: number | null;
          updated_at: string;
          venue_address: string | null;
          venue_name: string | null;
          venue_verified_at: string | null;
          verification_requested_at: string | null;
          verification_status: string;
          vibe_tags: string[];
          view_count: number;
          visibility: string;
          watch_place_id: string | null;
        }[];
        SetofOptions: {
          from: '*';
          to: 'watch_events';
          isOneToOne: false;
          isSetofReturn: true;
        };
      };
      get_event_ids_in_bbox: {
        Args: {
          p_east: number | null;
          p_from?: string | null;
          p_limit?: number | null;
          p_north: number | null;
          p_offset?: number | null;
          p_south: number | null;
          p_to?: string | null;
          p_west: number | null;
        };
        Returns: {
          id: string;
        }[];
      };
      get_event_pulse_v1: {
        Args: { p_event_ids: string[] | null };
        Returns: {
          event_id: string;
          pulse_score: number;
          pulse_score_version: string;
          pulse_tier: string;
        }[];
      };
      get_event_room_chat_unread_count: { Args: { p_event_id: string | null }; Returns: number };
      get_event_standing: {
        Args: { p_event_id: string | null };
        Returns: {
          approval_status: string;
          here_now_count: number;
          is_checked_in: boolean;
          is_hosting: boolean;
          rsvp_status: string;
        }[];
      };
      get_events_for_city_experience_v1: {
        Args: {
          p_city_key: string | null;
          p_from?: string | null;
          p_limit?: number | null;
          p_offset?: number | null;
          p_time_mode?: string | null;
          p_timezone?: string | null;
          p_to?: string | null;
          p_world_cup_only?: boolean | null;
        };
        Returns: Json[];
      };
      get_events_for_city_keys_experience_v1: {
        Args: {
          p_city_keys: string[] | null;
          p_from?: string | null;
          p_limit?: number | null;
          p_offset?: number | null;
          p_time_mode?: string | null;
          p_timezone?: string | null;
          p_to?: string | null;
          p_world_cup_only?: boolean | null;
        };
        Returns: Json[];
      };
      get_followers_you_know_for_entity: {
        Args: { p_limit?: number | null; p_subject_key: string | null; p_subject_type: string | null };
        Returns: {
          avatar_url: string;
          display_name: string;
          user_id: string;
          username: string;
        }[];
      };
      get_general_venues_in_bbox: {
        Args: {
          p_east: number | null;
          p_limit?: number | null;
          p_north: number | null;
          p_offset?: number | null;
          p_south: number | null;
          p_west: number | null;
        };
        Returns: {
          address_display: string | null;
          admin1_key: string | null;
          audience_tags: string[] | null;
          borough_key: string | null;
          city_key: string | null;
          city_name: string | null;
          country_code: string | null;
          feature_tags: string[] | null;
          general_venue_review_status: string | null;
          hero_image_url: string | null;
          id: string | null;
          image_is_fallback: boolean | null;
          image_provenance: string | null;
          image_source: string | null;
          image_source_type: string | null;
          image_status: string | null;
          image_url: string | null;
          is_active: boolean | null;
          lat: number | null;
          lng: number | null;
          merged_into_place_id: string | null;
          name: string | null;
          neighborhood: string | null;
          neighborhood_key: string | null;
          parent_watch_place_id: string | null;
          phone: string | null;
          place_category: string | null;
          same_address_group: string | null;
          source_name: string | null;
          source_place_id: string | null;
          submission_status: string | null;
          trust_score: number | null;
          venue_role: string | null;
          venue_type: string | null;
          verification: string | null;
          verification_level: number | null;
          verification_status: string | null;
          website_url: string | null;
        }[];
        SetofOptions: {
          from: '*';
          to: 'public_place_cards';
          isOneToOne: false;
          isSetofReturn: true;
        };
      };
      get_hospitality_event_by_id: {
        Args: { p_event_id: string | null };
        Returns: {
          address: string | null;
          age_restriction: string | null;
          categories: string[] | null;
          city: string | null;
          city_key: string | null;
          display_image_url: string | null;
          ends_at: string | null;
          group_name: string | null;
          id: string | null;
          image_source: string | null;
          is_published: boolean | null;
          lat: number | null;
          listing_disclaimer: string | null;
          lng: number | null;
          official_source_url: string | null;
          price_text: string | null;
          reservation_url: string | null;
          source_attribution: string | null;
          source_group_id: string | null;
          starts_at: string | null;
          state: string | null;
          summary: string | null;
          ticket_url: string | null;
          title: string | null;
          venue_name: string | null;
        }[];
        SetofOptions: {
          from: '*';
          to: 'hospitality_events_public';
          isOneToOne: false;
          isSetofReturn: true;
        };
      };
      get_hospitality_event_by_id_v2: {
        Args: { p_event_id: string | null };
        Returns: {
          address: string | null;
          age_restriction: string | null;
          categories: string[] | null;
          city: string | null;
          city_key: string | null;
          display_image_url: string | null;
          ends_at: string | null;
          group_name: string | null;
          id: string | null;
          image_source: string | null;
          is_published: boolean | null;
          lat: number | null;
          listing_disclaimer: string | null;
          lng: number | null;
          official_source_url: string | null;
          price_text: string | null;
          reservation_url: string | null;
          source_attribution: string | null;
          source_group_id: string | null;
          starts_at: string | null;
          state: string | null;
          summary: string | null;
          ticket_url: string | null;
          title: string | null;
          venue_name: string | null;
        }[];
        SetofOptions: {
          from: '*';
          to: 'hospitality_events_public';
          isOneToOne: false;
          isSetofReturn: true;
        };
      };
      get_hospitality_events_for_city: {
        Args: { p_city_key: string | null; p_limit?: number | null; p_offset?: number | null };
        Returns: {
          address: string | null;
          age_restriction: string | null;
          categories: string[] | null;
          city: string | null;
          city_key: string | null;
          display_image_url: string | null;
          ends_at: string | null;
          group_name: string | null;
          id: string | null;
          image_source: string | null;
          is_published: boolean | null;
          lat: number | null;
          listing_disclaimer: string | null;
          lng: number | null;
          official_source_url: string | null;
          price_text: string | null;
          reservation_url: string | null;
          source_attribution: string | null;
          source_group_id: string | null;
          starts_at: string | null;
          state: string | null;
          summary: string | null;
          ticket_url: string | null;
          title: string | null;
          venue_name: string | null;
        }[];
        SetofOptions: {
          from: '*';
          to: 'hospitality_events_public';
          isOneToOne: false;
          isSetofReturn: true;
        };
      };
      get_hospitality_events_for_city_v2: {
        Args: { p_city_key: string | null; p_limit?: number | null; p_offset?: number | null };
        Returns: {
          address: string | null;
          age_restriction: string | null;
          categories: string[] | null;
          city: string | null;
          city_key: string | null;
          display_image_url: string | null;
          ends_at: string | null;
          group_name: string | null;
          id: string | null;
          image_source: string | null;
          is_published: boolean | null;
          lat: number | null;
          listing_disclaimer: string | null;
          lng: number | null;
          official_source_url: string | null;
          price_text: string | null;
          reservation_url: string | null;
          source_attribution: string | null;
          source_group_id: string | null;
          starts_at: string | null;
          state: string | null;
          summary: string | null;
          ticket_url: string | null;
          title: string | null;
          venue_name: string | null;
        }[];
        SetofOptions: {
          from: '*';
          to: 'hospitality_events_public';
          isOneToOne: false;
          isSetofReturn: true;
        };
      };
      get_map_entities_in_bbox: {
        Args: {
          p_east: number | null;
          p_limit?: number | null;
          p_north: number | null;
          p_south: number | null;
          p_west: number | null;
          p_zoom: number | null;
        };
        Returns: Json;
      };
      get_my_bidirectional_blocked_user_ids: { Args: Record<PropertyKey, never>; Returns: string[] };
      get_my_inbox: {
        Args: { p_limit?: number | null };
        Returns: {
          conversation: Json;
          is_muted: boolean;
          last_read_at: string;
          member_count: number;
          others: Json;
          unread_count: number;
        }[];
      };
      get_my_mutual_follows: {
        Args: Record<PropertyKey, never>;
        Returns: {
          avatar_url: string;
          display_name: string;
          is_verified: boolean;
          user_id: string;
          username: string;
        }[];
      };
      get_my_notifications: {
        Args: { p_limit?: number | null };
        Returns: {
          body: string | null;
          created_at: string;
          entity_id: string | null;
          entity_type: string | null;
          id: string;
          metadata: NonNullable<Json>;
          read_at: string | null;
          status: string;
          title: string | null;
          type: string;
          user_id: string;
        }[];
        SetofOptions: {
          from: '*';
          to: 'user_notifications';
          isOneToOne: false;
          isSetofReturn: true;
        };
      };
      get_my_profile_content: { Args: Record<PropertyKey, never>; Returns: Json };
      get_my_referral_count: { Args: { p_event_id: string | null }; Returns: number };
      get_my_scene_status: { Args: Record<PropertyKey, never>; Returns: Json };
      get_name_refusal: { Args: { p_name: string | null }; Returns: string };
      get_next_events_in_city: {
        Args: { p_city_name: string | null };
        Returns: {
          admin1_key: string | null;
          audience_tags: string[] | null;
          borough_key: string | null;
          checkin_count: number | null;
          city_key: string | null;
          city_name: string | null;
          comment_count: number | null;
          community_confirmed_at: string | null;
          country_code: string | null;
          created_at: string | null;
          created_by: string | null;
          curator_pick: boolean | null;
          dedupe_status: string | null;
          deleted_at: string | null;
          description: string | null;
          discovery_entity_kind: string | null;
          display_title: string | null;
          display_venue_name: string | null;
          duplicate_of_event_id: string | null;
          effective_ends_at: string | null;
          ends_at: string | null;
          event_category: string | null;
          event_subcategory: string | null;
          external_event_id: string | null;
          fallback_image_key: string | null;
          feature_tags: string[] | null;
          going_count: number | null;
          guest_approval_required: boolean | null;
          hide_guest_list: boolean | null;
          id: string | null;
          image_is_fallback: boolean | null;
          image_source: string | null;
          image_status: string | null;
          image_url: string | null;
          is_festival_hub: boolean | null;
          is_general_event: boolean | null;
          is_listed: boolean | null;
          is_location_hidden: boolean | null;
          is_world_cup_event: boolean | null;
          lat: number | null;
          like_count: number | null;
          listed_capacity: number | null;
          lng: number | null;
          local_pick: boolean | null;
          location_confidence: number | null;
          location_source: string | null;
          match_id: string | null;
          maybe_count: number | null;
          metro_key: string | null;
          neighborhood: string | null;
          neighborhood_key: string | null;
          official_source: string | null;
          official_verified_at: string | null;
          organizer_id: string | null;
          organizer_name: string | null;
          parent_festival_event_id: string | null;
          plus_ones_allowed: boolean | null;
          previous_starts_at: string | null;
          repost_count: number | null;
          review_status: string | null;
          rsvp_closes_at: string | null;
          save_count: number | null;
          source: string | null;
          source_event_id: string | null;
          source_name: string | null;
          source_payload: Json | null;
          source_url: string | null;
          source_venue_name: string | null;
          starts_at: string | null;
          status: string | null;
          ticket_price_text: string | null;
          ticket_required: boolean | null;
          ticket_url: string | null;
          timezone: string | null;
          title: string | null;
          trust_badge: string | null;
          trust_score: number | null;
          updated_at: string | null;
          venue_address: string | null;
          venue_name: string | null;
          venue_verified_at: string | null;
          verification_status: string | null;
          vibe_tags: string[] | null;
          view_count: number | null;
          visibility: string | null;
          watch_place_id: string | null;
        }[];
        SetofOptions: {
          from: '*';
          to: 'public_event_cards';
          isOneToOne: false;
          isSetofReturn: true;
        };
      };
      get_or_create_direct_dm_conversation: { Args: { p_other_user_id: string | null }; Returns: string };
      get_pending_event_invites: {
        Args: Record<PropertyKey, never>;
        Returns: {
          created_at: string;
          event_id: string;
          id: string;
          invitee_id: string;
          inviter_id: string;
          is_from_host: boolean;
          responded_at: string | null;
          status: string;
        }[];
        SetofOptions: {
          from: '*';
          to: 'event_invites';
          isOneToOne: false;
          isSetofReturn: true;
        };
      };
      get_people_here_now: {
        Args: { p_event_id: string | null };
        Returns: {
          expires_at: string;
          user_id: string;
        }[];
      };
      get_profile_cards: {
        Args: { p_ids: string[] | null };
        Returns: {
          avatar_url: string;
          bio: string;
          cover_url: string;
          display_name: string;
          id: string;
          instagram_handle: string;
          is_verified: boolean;
          privacy_visibility: string;
          pronouns: string;
          show_city: boolean;
          show_links: boolean;
          username: string;
          website_url: string;
        }[];
      };
      get_profile_interaction_privacy: { Args: { p_target_user_id: string | null }; Returns: Json };
      get_profile_like_state: {
        Args: { p_target_user_id: string | null };
        Returns: {
          liked_by_viewer: boolean;
          liked_viewer: boolean;
        }[];
      };
      get_profile_social_counts: { Args: { p_target_user_id: string | null }; Returns: Json };
      get_public_user_profile: { Args: { p_target_user_id: string | null }; Returns: Json };
      get_public_user_profile_by_username: { Args: { p_username: string | null }; Returns: Json };
      get_recent_event_scenes_v1: {
        Args: { p_event_ids: string[] | null };
        Returns: {
          event_id: string;
          last_posted_at: string;
          scene_count: number;
          thumbnails: Json;
        }[];
      };
      get_shotgun_connection_status: {
        Args: { p_public_entity_id: string | null };
        Returns: {
          connected_at: string;
          connection_id: string;
          last_error_at: string;
          last_error_code: string;
          last_successful_sync_at: string;
          permission_status: string;
          revoked_at: string;
          shotgun_organizer_id: string;
        }[];
      };
      get_sports_events_for_city_keys: {
        Args: {
          p_categories: string[] | null;
          p_city_keys: string[] | null;
          p_from: string | null;
          p_limit?: number | null;
          p_to: string | null;
        };
        Returns: Json[];
      };
      get_super_bowl_event_ids: { Args: Record<PropertyKey, never>; Returns: string[] };
      get_team_intent_heatmap: {
        Args: { p_city_key?: string | null; p_topic_key: string | null; p_window_minutes?: number | null };
        Returns: number;
      };
      get_unread_notification_count: { Args: Record<PropertyKey, never>; Returns: number };
      get_user_followers_page: {
        Args: {
          p_cursor_created_at?: string | null;
          p_cursor_follow_id?: string | null;
          p_limit?: number | null;
          p_target_user_id: string | null;
        };
        Returns: {
          avatar_url: string;
          display_name: string;
          follow_created_at: string;
          follow_id: string;
          is_verified: boolean;
          user_id: string;
          username: string;
        }[];
      };
      get_user_following_items: {
        Args: { p_limit?: number | null; p_target_user_id: string | null };
        Returns: {
          avatar_url: string;
          display_name: string;
          followed_at: string;
          is_verified: boolean;
          subject_key: string;
          subject_type: string;
          username: string;
        }[];
      };
      get_user_following_page: {
        Args: {
          p_cursor_created_at?: string | null;
          p_cursor_follow_id?: string | null;
          p_limit?: number | null;
          p_target_user_id: string | null;
        };
        Returns: {
          avatar_url: string;
          display_name: string;
          follow_created_at: string;
          follow_id: string;
          is_verified: boolean;
          user_id: string;
          username: string;
        }[];
      };
      get_venue_fit: {
        Args: {
          p_age_policy?: string | null;
          p_capacity?: number | null;
          p_genres?: string[] | null;
          p_space_type?: string | null;
          p_watch_place_id: string | null;
        };
        Returns: {
          reasons: Json;
          score: number;
        }[];
      };
      get_venue_promo_access_status: { Args: Record<PropertyKey, never>; Returns: Json };
      get_venue_social_pulse: { Args: { p_watch_place_id: string | null }; Returns: Json };
      get_verified_places_in_bbox: {
        Args: {
          p_east: number | null;
          p_limit?: number | null;
          p_north: number | null;
          p_offset?: number | null;
          p_south: number | null;
          p_west: number | null;
        };
        Returns: {
          address_display: string | null;
          admin1_key: string | null;
          audience_tags: string[] | null;
          borough_key: string | null;
          city_key: string | null;
          city_name: string | null;
          country_code: string | null;
          feature_tags: string[] | null;
          general_venue_review_status: string | null;
          hero_image_url: string | null;
          id: string | null;
          image_is_fallback: boolean | null;
          image_provenance: string | null;
          image_source: string | null;
          image_source_type: string | null;
          image_status: string | null;
          image_url: string | null;
          is_active: boolean | null;
          lat: number | null;
          lng: number | null;
          merged_into_place_id: string | null;
          name: string | null;
          neighborhood: string | null;
          neighborhood_key: string | null;
          parent_watch_place_id: string | null;
          phone: string | null;
          place_category: string | null;
          same_address_group: string | null;
          source_name: string | null;
          source_place_id: string | null;
          submission_status: string | null;
          trust_score: number | null;
          venue_role: string | null;
          venue_type: string | null;
          verification: string | null;
          verification_level: number | null;
          verification_status: string | null;
          website_url: string | null;
        }[];
        SetofOptions: {
          from: '*';
          to: 'public_place_cards';
          isOneToOne: false;
          isSetofReturn: true;
        };
      };
      get_visible_scene_statuses: {
        Args: { p_city_key: string | null; p_limit?: number | null };
        Returns: {
          avatarUrl: string;
          cityName: string;
          displayName: string;
          expiresAt: string;
          genreTags: string[];
          intent: string;
          relationship: string;
          userId: string;
          username: string;
        }[];
      };
      get_watch_place_ids_in_bbox: {
        Args: {
          p_east: number | null;
          p_limit?: number | null;
          p_north: number | null;
          p_south: number | null;
          p_west: number | null;
        };
        Returns: {
          id: string;
        }[];
      };
      give_contact_matching_consent: { Args: Record<PropertyKey, never>; Returns: undefined };
      invite_crew_member: {
        Args: { p_conversation_id: string | null; p_user_id: string | null };
        Returns: string;
      };
      is_beta_tester_approved: { Args: { p_email: string | null }; Returns: boolean };
      is_group_muted: { Args: { p_conversation_id: string | null }; Returns: boolean };
      is_published: {
        Args: { p_attempt?: number | null; p_publication_id: string | null };
        Returns: boolean;
      };
      issue_recipient_event_email_invite: {
        Args: { p_email: string | null; p_event_id: string | null };
        Returns: string;
      };
      issue_unlisted_event_link: { Args: { p_event_id: string | null }; Returns: string };
      join_audio_room: { Args: { p_room_id: string | null }; Returns: undefined };
      keep_push_tickets: { Args: { p_tickets: Json }; Returns: undefined };
      keep_ticketing_events: { Args: { p_events: Json; p_sync_id: string | null }; Returns: number };
      leave_audio_room: { Args: { p_room_id: string | null }; Returns: undefined };
      leave_meetup_chat: { Args: { p_plan_id: string | null }; Returns: boolean };
      like_profile: {
        Args: { p_target_user_id: string | null };
        Returns: {
          already: boolean;
          liked: boolean;
        }[];
      };
      link_event_to_series: {
        Args: { p_city_name?: string | null; p_event_id: string | null; p_series_name: string | null };
        Returns: string;
      };
      link_my_event_to_entity: {
        Args: { p_entity_id?: string | null; p_event_id: string | null };
        Returns: undefined;
      };
      link_published_event_to_my_professional_entity: { Args: { p_event_id: string | null }; Returns: Json };
      list_abandoned_uploads: {
        Args: Record<PropertyKey, never>;
        Returns: {
          bucket: string;
          path: string;
        }[];
      };
      list_audio_room_rosters: {
        Args: Record<PropertyKey, never>;
        Returns: {
          roles: Json;
          room_id: string;
        }[];
      };
      list_live_outsiders: {
        Args: { p_session_id: string | null; p_viewers: string[] | null };
        Returns: string[];
      };
      list_member_files: {
        Args: { p_user_id: string | null };
        Returns: {
          bucket: string;
          path: string;
        }[];
      };
      list_my_crew_invites: {
        Args: Record<PropertyKey, never>;
        Returns: {
          conversation_id: string;
          group_name: string;
          id: string;
          invited_by: string;
          inviter_name: string;
        }[];
      };
      list_publishable_comment_photos: {
        Args: { p_auto_approve?: boolean | null };
        Returns: {
          id: string;
          object_path: string;
        }[];
      };
      list_publishable_profile_photos: {
        Args: { p_auto_approve?: boolean | null };
        Returns: {
          id: string;
          object_path: string;
        }[];
      };
      list_unshown_files: {
        Args: Record<PropertyKey, never>;
        Returns: {
          bucket: string;
          path: string;
        }[];
      };
      manage_crew_member: {
        Args: { p_action: string | null; p_conversation_id: string | null; p_user_id: string | null };
        Returns: boolean;
      };
      mark_event_room_chat_read: { Args: { p_event_id: string | null }; Returns: boolean };
      match_contact_hashes: {
        Args: { p_contact_hashes: string[] | null };
        Returns: {
          avatar_url: string;
          city: string;
          display_name: string;
          is_following: boolean;
          primary_team: string;
          reason: string;
          user_id: string;
          username: string;
        }[];
      };
      moderate_audio_room: {
        Args: {
          p_action: string | null;
          p_host_id: string | null;
          p_member_id: string | null;
          p_room_id: string | null;
        };
        Returns: {
          hand_raised_at: string | null;
          id: string;
          is_removed: boolean;
          joined_at: string;
          left_at: string | null;
          missing_since: string | null;
          muted: boolean;
          role: string;
          room_id: string;
          user_id: string;
        };
        SetofOptions: {
          from: '*';
          to: 'pulse_audio_room_participants';
          isOneToOne: true;
          isSetofReturn: false;
        };
      };
      note_audio_room_presence: {
        Args: { p_present: string[] | null; p_room_id: string | null };
        Returns: undefined;
      };
      notify_audio_room_opened: { Args: { p_room_id: string | null }; Returns: undefined };
      notify_go_live_started: { Args: { p_session_id: string | null }; Returns: undefined };
      offer_meetup_crew: {
        Args: { p_crew_id?: string | null; p_group_name?: string | null; p_plan_id: string | null };
        Returns: string;
      };
      open_audio_room: {
        Args: { p_event_id: string | null; p_title: string | null };
        Returns: {
          closed_at: string | null;
          created_at: string;
          event_id: string;
          host_id: string;
          id: string;
          is_announced: boolean;
          max_speakers: number;
          status: string;
          title: string;
        };
        SetofOptions: {
          from: '*';
          to: 'pulse_audio_rooms';
          isOneToOne: true;
          isSetofReturn: false;
        };
      };
      open_meetup_chat: { Args: { p_plan_id: string | null }; Returns: string };
      ov_get_globe_city_activity_v1: {
        Args: Record<PropertyKey, never>;
        Returns: {
          city_key: string;
          happening_now_count: number;
          tonight_count: number;
        }[];
      };
      place_creator_media: { Args: { p_asset_id: string | null }; Returns: string };
      post_event_room_plan: {
        Args: { p_attempt: number | null; p_id: string | null; p_plan: Json };
        Returns: {
          body: string | null;
          created_at: string;
          deleted_at: string | null;
          event_id: string;
          festival_session_id: string | null;
          id: string;
          max_group_size: number | null;
          meeting_at: string | null;
          meeting_label: string | null;
          plan_type: string;
          title: string;
          updated_at: string;
          user_id: string;
          visibility: string;
        };
        SetofOptions: {
          from: '*';
          to: 'event_room_plans';
          isOneToOne: true;
          isSetofReturn: false;
        };
      };
      publish_my_event: {
        Args: {
          p_attempt?: number | null;
          p_enqueue_review?: boolean | null;
          p_event: Json;
          p_event_id?: string | null;
          p_host_ids?: string[] | null;
          p_review_reason?: string | null;
          p_scan_frame_paths?: string[] | null;
        };
        Returns: string;
      };
      publish_promoter_update: {
        Args: {
          p_attempt?: number | null;
          p_body: string | null;
          p_entity_id: string | null;
          p_event_ids?: string[] | null;
          p_publication_id?: string | null;
        };
        Returns: string;
      };
      publish_pulse_content: {
        Args: {
          p_asset_id?: string | null;
          p_attempt: number | null;
          p_clips?: Json;
          p_posts?: Json;
          p_publication_id: string | null;
          p_scan_frame_paths?: string[] | null;
        };
        Returns: string[];
      };
      record_app_state: {
        Args: {
          p_app_version?: string | null;
          p_build_number?: string | null;
          p_install_id: string | null;
          p_os_version?: string | null;
          p_platform: string | null;
          p_runtime_version?: string | null;
          p_signed_in?: boolean | null;
          p_update_id?: string | null;
        };
        Returns: undefined;
      };
      record_entity_profile_view: { Args: { p_entity_id: string | null }; Returns: undefined };
      record_event_ticket_click: { Args: { p_event_id: string | null }; Returns: undefined };
      record_event_view: { Args: { p_event_id: string | null }; Returns: undefined };
      record_my_event_attendance: {
        Args: { p_attended: boolean | null; p_event_id: string | null };
        Returns: string;
      };
      record_promoter_update_view: { Args: { p_update_id: string | null }; Returns: undefined };
      redeem_recipient_event_email_invite: {
        Args: { p_event_id: string | null; p_token: string | null };
        Returns: boolean;
      };
      redeem_unlisted_event_link: {
        Args: { p_event_id: string | null; p_token: string | null };
        Returns: boolean;
      };
      release_pulse_clip_media: {
        Args: { p_clip_id: string | null };
        Returns: {
          asset_retained: boolean;
        }[];
      };
      remove_meetup_chat_member: {
        Args: { p_plan_id: string | null; p_user_id: string | null };
        Returns: boolean;
      };
      remove_pulse_live_session: { Args: { p_session_id: string | null }; Returns: undefined };
      request_meetup_join: { Args: { p_plan_id: string | null }; Returns: string };
      request_my_event_start_reminders: { Args: Record<PropertyKey, never>; Returns: number };
      request_my_team_match_reminders: { Args: Record<PropertyKey, never>; Returns: number };
      request_new_organization_entity: {
        Args: {
          p_city_name?: string | null;
          p_entity_id?: string | null;
          p_evidence_note?: string | null;
          p_instagram_url?: string | null;
          p_name: string | null;
          p_website_url?: string | null;
        };
        Returns: string;
      };
      request_venue_claim: {
        Args: {
          p_business_email?: string | null;
          p_business_phone?: string | null;
          p_entity_id: string | null;
          p_evidence_note?: string | null;
          p_website_url?: string | null;
        };
        Returns: string;
      };
      reserve_contact_match: { Args: { p_contact_hashes: string[] | null }; Returns: undefined };
      reserve_email_check: { Args: { p_email: string | null }; Returns: undefined };
      resolve_creator_media_asset: {
        Args: { p_asset_id: string | null };
        Returns: {
          display_url: string;
          id: string;
          media_kind: string;
          poster_path: string;
          poster_url: string;
          published_bucket: string;
          published_path: string;
          status: string;
          visibility: string;
        }[];
      };
      resolve_or_create_public_entity: {
        Args: {
          p_affiliation_key?: string | null;
          p_canonical_id?: string | null;
          p_city_name?: string | null;
          p_entity_type: string | null;
          p_external_id?: string | null;
          p_external_id_source?: string | null;
          p_name: string | null;
          p_source_name?: string | null;
          p_website_url?: string | null;
        };
        Returns: string;
      };
      resolve_social_room_access: { Args: { p_room_id: string | null }; Returns: string };
      respond_crew_invite: {
        Args: { p_accept: boolean | null; p_invite_id: string | null };
        Returns: string;
      };
      respond_to_event_invite_atomic: {
        Args: {
          p_event_id: string | null;
          p_invite_id: string | null;
          p_response: string | null;
          p_rsvp_intent?: string | null;
        };
        Returns: Json;
      };
      respond_to_guest_request: {
        Args: { p_decision: string | null; p_rsvp_id: string | null; p_seen_plus_ones?: number | null };
        Returns: Json;
      };
      retire_notification_device: {
        Args: { p_expo_push_token: string | null; p_user_id: string | null };
        Returns: undefined;
      };
      return_pushes: { Args: { p_notification_ids: string[] | null }; Returns: undefined };
      save_event_rsvp_guest_names: {
        Args: { p_names: string[] | null; p_rsvp_id: string | null };
        Returns: undefined;
      };
      save_my_travel_mode: { Args: { p_trip: Json }; Returns: Json };
      search_discoverable_profiles: {
        Args: { p_limit?: number | null; p_query: string | null };
        Returns: {
          avatar_url: string;
          can_message: boolean;
          city: string;
          display_name: string;
          is_verified: boolean;
          primary_team: string;
          user_id: string;
          username: string;
        }[];
      };
      search_profiles_for_event_invite: {
        Args: { p_limit?: number | null; p_query: string | null };
        Returns: {
          avatar_url: string;
          display_name: string;
          id: string;
          is_verified: boolean;
          username: string;
        }[];
      };
      search_scene: {
        Args: {
          p_city?: string | null;
          p_filters?: Json;
          p_lat?: number | null;
          p_limit?: number | null;
          p_lng?: number | null;
          p_query: string | null;
        };
        Returns: {
          city_key: string;
          city_name: string;
          id: string;
          lat: number;
          lng: number;
          matched_field: string;
          result_type: string;
          score: number;
          starts_at: string;
          title: string;
        }[];
      };
      send_event_invite: {
        Args: {
          p_event_id: string | null;
          p_event_title?: string | null;
          p_invitee_id: string | null;
          p_inviter_name?: string | null;
        };
        Returns: string;
      };
      set_event_room_chat_notifications_muted: {
        Args: { p_event_id: string | null; p_muted: boolean | null };
        Returns: boolean;
      };
      set_group_muted: {
        Args: { p_conversation_id: string | null; p_muted: boolean | null };
        Returns: boolean;
      };
      set_my_contact_discoverability: { Args: { p_enabled: boolean | null }; Returns: boolean };
      set_my_scene_status: {
        Args: {
          p_audience: string | null;
          p_city_key: string | null;
          p_city_name: string | null;
          p_duration_minutes: number | null;
          p_genre_tags: string[] | null;
          p_intent: string | null;
        };
        Returns: Json;
      };
      shared_item: {
        Args: { p_message: Database['public']['Tables']['dm_messages']['Row'] | null };
        Returns: Json;
      };
      show_creator_media: {
        Args: {
          p_asset_id: string | null;
          p_bucket: string | null;
          p_poster_url: string | null;
          p_url: string | null;
        };
        Returns: undefined;
      };
      start_pulse_live_session: {
        Args: { p_attempt: number | null; p_publication_id: string | null; p_session: Json };
        Returns: {
          caption: string | null;
          city_key: string;
          clip_count: number;
          country_code: string | null;
          created_at: string;
          created_by: string;
          ended_at: string | null;
          event_id: string | null;
          highlight_score: number;
          id: string;
          last_heartbeat_at: string | null;
          match_id: string | null;
          metadata: NonNullable<Json>;
          place_id: string | null;
          started_at: string;
          status: string;
          team_id: string | null;
          title: string;
          updated_at: string;
          viewer_count: number;
          visibility: string;
        };
        SetofOptions: {
          from: '*';
          to: 'pulse_live_sessions';
          isOneToOne: true;
          isSetofReturn: false;
        };
      };
      submit_user_feedback: {
        Args: {
          p_app_version?: string | null;
          p_feedback: string | null;
          p_feedback_id?: string | null;
          p_platform?: string | null;
          p_session_fingerprint?: string | null;
        };
        Returns: string;
      };
      suggest_profiles_for_user: {
        Args: { p_limit?: number | null };
        Returns: {
          avatar_url: string;
          can_message: boolean;
          city: string;
          display_name: string;
          is_following: boolean;
          is_verified: boolean;
          primary_team: string;
          reason: string;
          score: number;
          user_id: string;
          username: string;
        }[];
      };
      take_live_seat: { Args: { p_session_id: string | null }; Returns: number };
      take_push_tickets: {
        Args: Record<PropertyKey, never>;
        Returns: {
          id: string;
          token: string;
        }[];
      };
      take_similarity_turn: { Args: { p_caller: string | null }; Returns: boolean };
      touch_app_session: {
        Args: {
          p_app_version?: string | null;
          p_build_number?: string | null;
          p_ended?: boolean | null;
          p_install_id: string | null;
          p_platform: string | null;
          p_session_id?: string | null;
        };
        Returns: string;
      };
      update_my_audio_room_seat: {
        Args: { p_hand_raised?: boolean | null; p_muted?: boolean | null; p_room_id: string | null };
        Returns: undefined;
      };
      update_my_entity_collaboration_profile: {
        Args: {
          p_avatar_url?: string | null;
          p_bio?: string | null;
          p_cover_url?: string | null;
          p_entity_id: string | null;
          p_instagram_url?: string | null;
          p_looking_for?: string[] | null;
          p_opportunity_cities?: string[] | null;
          p_opportunity_description?: string | null;
          p_opportunity_status?: string | null;
          p_opportunity_types?: string[] | null;
          p_website_url?: string | null;
        };
        Returns: string;
      };
      update_my_privacy_patches: { Args: { p_passport?: Json; p_profiles?: Json }; Returns: undefined };
      update_my_venue_profile: {
        Args: {
          p_avatar_url?: string | null;
          p_bio?: string | null;
          p_cover_url?: string | null;
          p_entity_id: string | null;
          p_instagram_url?: string | null;
          p_website_url?: string | null;
        };
        Returns: string;
      };
      upsert_my_contact_hashes: {
        Args: {
          p_email_hash?: string | null;
          p_phone_hash?: string | null;
          p_phone_verified?: boolean | null;
        };
        Returns: undefined;
      };
      upsert_notification_device: {
        Args: {
          p_app_version?: string | null;
          p_build_number?: string | null;
          p_device_id_hash?: string | null;
          p_expo_push_token: string | null;
          p_platform: string | null;
        };
        Returns: string;
      };
      withdraw_publication: {
        Args: { p_attempt: number | null; p_publication_id: string | null };
        Returns: undefined;
      };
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

export const READING_PROCEDURES = new Set([
  'accepts_messages',
  'can_access_event',
  'check_username_available',
  'find_changed_events',
  'find_open_candidate_place',
  'get_audio_room_roster',
  'get_comment_reactions',
  'get_curator_event_count',
  'get_curator_follower_count',
  'get_entity_analytics',
  'get_entity_event_analytics',
  'get_entity_events',
  'get_event_ids_in_bbox',
  'get_event_pulse_v1',
  'get_event_room_chat_unread_count',
  'get_event_standing',
  'get_events_for_city_experience_v1',
  'get_events_for_city_keys_experience_v1',
  'get_followers_you_know_for_entity',
  'get_general_venues_in_bbox',
  'get_hospitality_event_by_id',
  'get_hospitality_event_by_id_v2',
  'get_hospitality_events_for_city',
  'get_hospitality_events_for_city_v2',
  'get_map_entities_in_bbox',
  'get_my_bidirectional_blocked_user_ids',
  'get_my_inbox',
  'get_my_mutual_follows',
  'get_my_notifications',
  'get_my_profile_content',
  'get_my_referral_count',
  'get_my_scene_status',
  'get_name_refusal',
  'get_next_events_in_city',
  'get_pending_event_invites',
  'get_people_here_now',
  'get_profile_cards',
  'get_profile_interaction_privacy',
  'get_profile_like_state',
  'get_profile_social_counts',
  'get_public_user_profile',
  'get_public_user_profile_by_username',
  'get_recent_event_scenes_v1',
  'get_shotgun_connection_status',
  'get_sports_events_for_city_keys',
  'get_super_bowl_event_ids',
  'get_team_intent_heatmap',
  'get_unread_notification_count',
  'get_user_followers_page',
  'get_user_following_items',
  'get_user_following_page',
  'get_venue_fit',
  'get_venue_promo_access_status',
  'get_venue_social_pulse',
  'get_verified_places_in_bbox',
  'get_visible_scene_statuses',
  'get_watch_place_ids_in_bbox',
  'is_group_muted',
  'is_published',
  'list_abandoned_uploads',
  'list_audio_room_rosters',
  'list_member_files',
  'list_my_crew_invites',
  'list_publishable_comment_photos',
  'list_publishable_profile_photos',
  'ov_get_globe_city_activity_v1',
  'resolve_creator_media_asset',
  'resolve_social_room_access',
  'search_discoverable_profiles',
  'search_profiles_for_event_invite',
  'search_scene',
  'shared_item',
  'suggest_profiles_for_user',
]);
