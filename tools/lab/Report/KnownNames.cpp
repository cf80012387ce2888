/*
 * Compares what the players' reports name with a fixed table of names, to show which reports were
 * never seen. Collect pours the names of the reports into a set that the caller owns, and
 * PrintMissing walks the table and prints what the set lacks. An entry without a reason is
 * expected of ordinary play and goes on one line; an entry with a reason is listed below it,
 * together with that reason. Collect has to have seen all reports before PrintMissing is called,
 * or names turn up as missing that were only not yet read.
 */
#include "tools/lab/Report/KnownNames.h"

#include <cstdio>

namespace Tools::Lab::KnownNames {
namespace {

// One row of the table. The default for the reason lets a row hold a name alone, as {"startup"}
// does, and the empty reason is what marks it as expected.
struct KnownName {
  // Compared letter by letter with what the reports say, so hyphens and capitals count:
  // "instant-prestige" and "instant-prestige-new" are two names, and a slip here shows up as a
  // report that is always missing.
  std::string_view Name;
  // What it takes that players without a plan never meet; empty where they cause it.
  std::string_view WhyNot{};
};

// The reasons are shared, so that one wording serves many rows. What follows a colon in them is
// the lab command to turn to. They have to stay string literals, or at least end in a null
// character, because PrintMissing hands their data to printf.
constexpr std::string_view Damage = "saves that are damaged or cannot be written: lab torture save";
constexpr std::string_view OldSave = "faults of older games, whose saves are mended";
constexpr std::string_view Operator = "what an operator sends: lab gift";
constexpr std::string_view OtherWorld = "another configuration document";
// Seeing such an offer is still expected, so web_offer_view stands without a reason; only the two
// clicks that lead out of the game carry this one.
constexpr std::string_view NoWebShop = "there is no shop outside the game";
constexpr std::string_view Partner = "an account with a partner";
constexpr std::string_view OthersServer = "a server on which others play, or another player";
constexpr std::string_view BadStart = "a start without any connection: lab boot";
constexpr std::string_view NeverAsked = "nothing in the game asks for it";
constexpr std::string_view NoRemote = "all screens come with the game";
// For what depends on the choice of textures alone; the memory and the model of the device are
// still expected.
constexpr std::string_view OneTexture = "every machine gets the same textures";
constexpr std::string_view Desktop = "a press on what the desktop shows";
// They cause it as well, but only now and then.
constexpr std::string_view Power = "a power station: lab touch power-station.txt";
// Not for the tournament within an event: event_tournament_join is expected without any reason.
constexpr std::string_view Contest = "a tournament: lab touch tournament.txt";
constexpr std::string_view Research = "much research: lab touch research.txt";
constexpr std::string_view Renovation = "the renovation of a VIP: lab touch renovation.txt";
// Covers unlock_country as well as unlock_sea and unlock_den, whereas unlock_la is expected of
// everyone.
constexpr std::string_view Abroad = "the cash of a whole country: lab touch second-country.txt";
constexpr std::string_view EventOffers = "some days at an event: lab touch event-store.txt";
constexpr std::string_view Concentrates = "an event with stills: lab touch still.txt";
constexpr std::string_view NewRow = "a full room: lab touch guidance.txt";
// For lessons that wait for their moment. The first ones, such as tutorial_open_map, carry no
// reason and are missed if they do not come.
constexpr std::string_view Lessons = "a lesson at its moment: lab tutorial --all";
constexpr std::string_view Perseverance = "more tables, or fewer seeds, than they ever have";

// The order here is the order of the printout, in both of its parts, so related names are best
// kept together. A new name belongs here with a reason only if ordinary play does not bring it
// about; with a reason it no longer appears on the line of what the reports lack. Names that are
// reported but not listed here go unnoticed.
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
    {"device_astc", OneTexture},
    {"device_max_texture_size", OneTexture},
    {"is_hvv"},
    {"developer"},
    {"assigned_test_groups", OtherWorld},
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
    {"earn_gears", Concentrates},
    {"spend_gears", Concentrates},
    {"earn_skill_points"},
    {"goal_points_earned"},
    {"inventory_add"},
    {"revenue"},
    // Places and rooms.
    {"plant_strain"},
    {"table_levelup"},
    {"expand_location_start", NewRow},
    {"unlock_location"},
    {"unlock_country", Abroad},
    {"location_download"},
    {"country_download"},
    {"prestige"},
    {"instant-prestige", Renovation},
    {"instant-prestige-new", Renovation},
    {"mars_station_view", Power},
    {"mars_progress_view", Power},
    {"mars_battery_lock_view", Power},
    {"mars_station_levelup", Power},
    {"return_from_idle"},
    {"return_from_idle_closed"},
    {"idle_profit_view"},
    // Cards, skills and rewards.
    {"unlock_manager"},
    {"activate_manager"},
    {"earn_manager_cards"},
    {"earn_strain_cards"},
    {"skill_tree_reset", Research},
    {"event_skill_tree_reset", Research},
    {"open_crate"},
    {"inventory_open"},
    {"seed_blocked_upgrade", Perseverance},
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
    {"web_offer_view"},
    {"web_offer_click", NoWebShop},
    {"web_reward_view", Operator},
    {"web_reward_collect", Operator},
    {"web_reward_travel_click", NoWebShop},
    {"ad_offer_shown"},
    {"premium_pass_view"},
    {"event_special_offer_view", EventOffers},
    {"event_offer_purchased", EventOffers},
    // Videos.
    {"reward_on_ad_failed"},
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
    {"tournament_join", Contest},
    {"tournament_leave", Contest},
    {"tournament_end_claim", Contest},
    {"tournament_goal_score", Contest},
    {"tournament_goal_score_error", Contest},
    {"pinata_view", OthersServer},
    {"pinata_whack", OthersServer},
    {"pinata_bust", OthersServer},
    {"pinata_candy_collect", OthersServer},
    {"pinata_reward_claim", OthersServer},
    {"pinata_profile_view", OthersServer},
    // What partners hear of advertisements that work.
    {"tutorial_end"},
    {"plant_strain_1"},
    {"unlock_la"},
    {"unlock_sea", Abroad},
    {"unlock_den", Abroad},
    {"ad_view_1"},
    {"ad_view_5", Perseverance},
    {"retained_d7", NeverAsked},
    {"aghanim_revenue", Operator},
    {"updateConversionValue", NeverAsked},
    // Lessons.
    {"tutorial"},
    {"tutorial_1x_max_toggle"},
    {"tutorial_open_map"},
    {"tutorial_bottleneck", Lessons},
    {"tutorial_upgrade_dispensary", Lessons},
    {"processing_tutorial_begin", Lessons},
    {"processing_tutorial_end", Lessons},
    {"skill_tree_tutorial_begin", Lessons},
    {"skill_tree_tutorial_end", Lessons},
    {"renovation_tutorial_end", Lessons},
    {"starter_event_begin", Lessons},
    {"mars_tutorial", Lessons},
    // Friends, settings and messages.
    {"invite_share_clicked"},
    {"share_invite_code"},
    {"referral_reward_collect", OthersServer},
    {"invite_claim_success", OthersServer},
    {"invite_claim_fail", OthersServer},
    {"review_prompt_show", Perseverance},
    {"open_email_popup", OthersServer},
    {"email_subscribe_success", OthersServer},
    {"email_subscribe_failure", OthersServer},
    {"support_click", OtherWorld},
    {"push_notification_triggered", Desktop},
    {"developer_toggle", Operator},
    {"cloud_save_restore", OthersServer},
    {"idfa_prompt_show", NeverAsked},
    {"admin_restore", Operator},
    {"admin_restore_fail", Operator},
};

}  // namespace

// Adds to the set without clearing it, so the reports of several players can be gathered by one
// call after another. A name that occurs twice is kept once, and an empty list changes nothing.
void Collect(const std::vector<ReportLine>& reports, std::set<std::string>& names) {
  for (const ReportLine& report : reports) {
    // Puts in "user property" itself too, which does no harm, as the table has no such row.
    names.insert(report.Name);
    // Properties of the player share this one report name, and which property it is stands only in
    // the keys of the parameters. For other reports the keys are mere details and would clutter
    // the set.
    if (report.Name != "user property") continue;
    // The value does not matter: a property counts as reported even when it is empty or 0.
    for (const auto& [key, value] : report.Parameters) names.insert(key);
  }
}

// Goes through the table twice, since the expected names are to stand on one line before the first
// reason is printed.
void PrintMissing(const std::set<std::string>& names) {
  std::string missing;
  for (const KnownName& known : Names) {
    // The set compares std::string only, so the view has to be turned into one for the search.
    if (known.WhyNot.empty() && !names.contains(std::string(known.Name)))
      missing += " " + std::string(known.Name);
  }
  // Each name brings its own space in front, which is why the format has none after "lack". With
  // player_id and startup missing it prints "Their reports lack player_id startup", and with none
  // missing "Their reports lack nothing".
  std::printf("\nTheir reports lack%s\n", missing.empty() ? " nothing" : missing.c_str());
  // Printed even if no line follows, when all the rarer names were reported as well.
  std::puts("Not expected, as it takes");
  for (const KnownName& known : Names) {
    // The reason excuses a missing name but does not forbid it: if the report came after all, the
    // row is left out here.
    if (!known.WhyNot.empty() && !names.contains(std::string(known.Name)))
      std::printf("  %s: %s\n", known.Name.data(), known.WhyNot.data());
  }
}

}  // namespace Tools::Lab::KnownNames
