/*
 * Turns named gains and expenses into events with fixed keys and passes them through Send to the
 * receiver of the moment. User properties go to the same receiver but skip Send, so their keys are
 * not altered. Tokins and gears are filtered by source when earned; when spent, they are reported
 * whatever the text.
 */
#include "game/Core/Analytics.h"

#include "game/Core/Service.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

void SendEarned(std::string_view name, int amount, std::string_view source) {
  Analytics::Send(name, {{"value", amount}, {"source", source}});
}

void SendSpent(std::string_view name, int amount, std::string_view spentOn) {
  Analytics::Send(name, {{"value", amount}, {"item_name", spentOn}});
}

// "l_shed" and an empty source give false, "shop" gives true.
bool IsReported(std::string_view source) { return !source.empty() && !source.starts_with("l_"); }

// Looked up anew for each report, so setting or clearing Replacement takes effect with the next
// one.
AnalyticsReceiver* Receiver() {
  return AnalyticsReceiver::Replacement ? AnalyticsReceiver::Replacement : Service<AnalyticsReceiver>().Get();
}

}  // namespace

void Analytics::Send(std::string_view name, std::span<const AnalyticsParameter> parameters,
                     bool includeDefaultParameters) {
  AnalyticsReceiver* receiver = Receiver();
  if (!receiver) return;
  // A name without blanks goes on as it is; otherwise "open big crate" is sent as
  // "open_big_crate".
  if (name.find(' ') == std::string_view::npos)
    return receiver->TakeEvent(name, parameters, includeDefaultParameters);
  receiver->TakeEvent(Strings::ReplaceAll(name, " ", "_"), parameters, includeDefaultParameters);
}

void Analytics::SetUserProperty(std::string_view key, const AnalyticsValue& value) {
  if (AnalyticsReceiver* receiver = Receiver()) receiver->TakeUserProperty(key, value);
}

// Gems are reported even with an empty source, unlike tokins and gears.
void Analytics::GemsEarned(int gems, std::string_view source) { SendEarned("earn_gems", gems, source); }

void Analytics::GemsSpent(int gems, std::string_view spentOn, std::string_view spendCategory) {
  Send("spend_gems", {{"value", gems}, {"item_name", spentOn}, {"spend_category", spendCategory}});
}

void Analytics::TokinsEarned(int tokins, std::string_view source) {
  if (IsReported(source)) SendEarned("earn_tokins", tokins, source);
}

void Analytics::TokinsSpent(int tokins, std::string_view spentOn) {
  SendSpent("spend_tokins", tokins, spentOn);
}

void Analytics::GearsEarned(int gears, std::string_view source) {
  if (IsReported(source)) SendEarned("earn_gears", gears, source);
}

void Analytics::GearsSpent(int gears, std::string_view spentOn) { SendSpent("spend_gears", gears, spentOn); }

void Analytics::SkillPointsEarned(int points, std::string_view source) {
  SendEarned("earn_skill_points", points, source);
}

void Analytics::AddToInventory(std::string_view itemId, int amount, std::string_view source) {
  // Here "value" holds the item's id and "amount" the number, whereas the other events put the
  // number under "value".
  Send("inventory_add", {{"value", itemId}, {"amount", amount}, {"source", source}});
}

}  // namespace Tovra
