#include "tools/lab/Report/KnownNames.h"

#include <cstdio>

namespace Tools::Lab::KnownNames {
namespace {

struct KnownName {
  std::string_view Name;
  // What it takes that players without a plan never meet; empty where they cause it.
  std::string_view WhyNot{};
};

constexpr std::string_view Damage = "saves that are damaged or cannot be written: lab torture save";
constexpr std::string_view OldSave = "faults of older games, whose saves are mended";
constexpr std::string_view Operator = "what an operator sends: lab gift";
constexpr std::string_view OtherWorld = "another configuration document";
constexpr std::string_view NoWebShop = "there is no shop outside the game";
constexpr std::string_view Partner = "an account with a partner";
constexpr std::string_view OthersServer = "a server on which others play, or another player";
constexpr std::string_view BadStart = "a start without any connection: lab boot";
constexpr std::string_view NeverAsked = "nothing in the game asks for it";
constexpr std::string_view NoRemote = "all screens come with the game";

constexpr KnownName Names[] = {
    // The player himself.
    {"install_date_iso"},
    {"player_id"},
    {"is_music_muted"},
    {"is_sfx_muted"},
    {"config_version"},
    {"global_highest_location"},
    {"global_friend_count"},
    {"global_days_since_install"},
    {"global_table_purchase_count"},
    {"device_memory"},
    {"device_gfx_memory"},
    {"device_model"},
    {"is_hvv"},
    {"developer"},
    {"assigned_test_groups"},
    {"is_vip"},
    {"is_ad_excluded", OtherWorld},
    {"permanent_boost_regions"},
    {"referrer", OthersServer},
    {"game_config_group", Operator},
    {"avatar_id"},
    {"tournament_banned", Operator},
    // The start, and what goes wrong.
    {"startup"},
    {"preloader_error", BadStart},
    {"preloader_report"},
    {"empty_install_time_set", OldSave},
    {"time_api_ntp_failover", BadStart},
    {"game_config_group_assigned", Operator},
    {"game_state_load_fail", Damage},
    {"game_state_save_fail", Damage},
    {"game_state_backup_save_fail", Damage},
    {"game_state_backup_load_fail", Damage},
    {"game_state_session_mismatch", Damage},
    {"playerprefs_gamestate_error", Damage},
    {"fix_goal_rewards_claimed_duplicates", OldSave},
    {"cash_nan", OldSave},
    {"negative_gem_spend", NeverAsked},
    {"offline_prompt"},
    {"offline_prompt_retry_success"},
    {"force_upgrade", OtherWorld},
    {"opening_message", OtherWorld},
    {"remote_popup_error", NoRemote},
    // Balances.
    {"earn_gems"},
    {"spend_gems"},
    {"earn_tokins"},
    {"spend_tokins"},
    {"earn_gears"},
    {"spend_gears"},
    {"earn_skill_points"},
    {"goal_points_earned"},
    {"inventory_add"},
    {"revenue"},
    // Places and rooms.
    {"plant_strain"},
    {"table_levelup"},
    {"expand_location_start"},
    {"unlock_location"},
    {"unlock_country"},
    {"location_download"},
    {"country_download"},
    {"prestige"},
    {"instant-prestige"},
    {"instant-prestige-new"},
    {"mars_station_view"},
    {"mars_progress_view"},
    {"mars_battery_lock_view"},
    {"mars_station_levelup"},
    {"return_from_idle"},
    {"return_from_idle_closed"},
    {"idle_profit_view"},
    // Cards, skills and rewards.
    {"unlock_manager"},
    {"activate_manager"},
    {"earn_manager_cards"},
    {"earn_strain_cards"},
    {"skill_tree_reset"},
    {"event_skill_tree_reset"},
    {"open_crate"},
    {"inventory_open"},
    {"seed_blocked_upgrade"},
    {"profit_boost_view"},
    {"growth_boost_view"},
    {"cash_boost_purchased"},
    {"goal_claim"},
    {"coupon_claim", Operator},
    {"coupon_claim_limit_reached", Operator},
    {"admin_reward_collected", Operator},
    {"admin_reward_fail", Operator},
    {"megarewards_view", Partner},
    {"megarewards_click", Partner},
    // The store and its offers.
    {"store_view"},
    {"iap_offer_view"},
    {"iap_offer_click"},
    {"crate_view"},
    {"daily_deal_view"},
    {"resource_offer_view"},
    {"deal-purchase"},
    {"web_offer_view", NoWebShop},
    {"web_offer_click", NoWebShop},
    {"web_reward_view", NoWebShop},
    {"web_reward_collect", NoWebShop},
    {"web_reward_travel_click", NoWebShop},
    {"ad_offer_shown"},
    {"premium_pass_view"},
    {"event_special_offer_view"},
    {"event_offer_purchased"},
    // Videos.
    {"ad_click"},
    {"ad_display"},
    {"ad_view"},
    {"ad_error"},
    {"display_ad_failed"},
    {"awarded_ad_view"},
    {"awarded_ad_view_timeout"},
    {"unawarded_ad_view"},
    {"ad_impression", OthersServer},
    {"orvik_ad_event", OthersServer},
    {"offerwall", Partner},
    {"offerwall_error", Partner},
    {"offerwall_rewarded", Partner},
    {"offerwall_process_fail", Partner},
    // Events and tournaments.
    {"event_start"},
    {"event_goal_completed"},
    {"event_end_claim"},
    {"event_tournament_join"},
    {"tournament_join"},
    {"tournament_leave"},
    {"tournament_end_claim"},
    {"tournament_goal_score"},
    {"tournament_goal_score_error"},
    {"pinata_view"},
    {"pinata_whack"},
    {"pinata_bust"},
    {"pinata_candy_collect"},
    {"pinata_reward_claim"},
    {"pinata_profile_view"},
    // Lessons.
    {"tutorial"},
    {"tutorial_1x_max_toggle"},
    {"tutorial_open_map"},
    {"tutorial_bottleneck"},
    {"tutorial_upgrade_dispensary"},
    {"processing_tutorial_begin"},
    {"processing_tutorial_end"},
    {"skill_tree_tutorial_begin"},
    {"skill_tree_tutorial_end"},
    {"renovation_tutorial_end"},
    {"starter_event_begin"},
    {"mars_tutorial"},
    // Friends, settings and messages.
    {"invite_share_clicked"},
    {"invite_claim_success", OthersServer},
    {"invite_claim_fail", OthersServer},
    {"review_prompt_show"},
    {"open_email_popup"},
    {"email_subscribe_success"},
    {"email_subscribe_failure"},
    {"support_click"},
    {"push_notification_triggered"},
    {"developer_toggle", Operator},
    {"admin_restore", Operator},
    {"admin_restore_fail", Operator},
};

}  // namespace

void Collect(const std::vector<ReportLine>& reports, std::set<std::string>& names) {
  for (const ReportLine& report : reports) {
    names.insert(report.Name);
    if (report.Name != "user property") continue;
    for (const auto& [key, value] : report.Parameters) names.insert(key);
  }
}

void PrintMissing(const std::set<std::string>& names) {
  std::string missing;
  for (const KnownName& known : Names) {
    if (known.WhyNot.empty() && !names.contains(std::string(known.Name)))
      missing += " " + std::string(known.Name);
  }
  std::printf("\nTheir reports lack%s\n", missing.empty() ? " nothing" : missing.c_str());
  std::puts("Not expected, as it takes");
  for (const KnownName& known : Names) {
    if (!known.WhyNot.empty() && !names.contains(std::string(known.Name)))
      std::printf("  %s: %s\n", known.Name.data(), known.WhyNot.data());
  }
}

}  // namespace Tools::Lab::KnownNames
