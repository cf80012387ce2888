#include "game/Core/Analytics.h"

#include "game/Core/PendingServices.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

void SendEarned(std::string_view name, int amount, std::string_view source) {
  Analytics::Send(name, {{"value", amount}, {"source", std::string(source)}});
}

void SendSpent(std::string_view name, int amount, std::string_view spentOn) {
  Analytics::Send(name, {{"value", amount}, {"item_name", std::string(spentOn)}});
}

bool IsReported(std::string_view source) { return !source.empty() && !source.starts_with("l_"); }

}  // namespace

void Analytics::Send(std::string_view name, const AnalyticsParameters& parameters) {
  PendingServices::Current().SendAnalyticsEvent(Strings::ReplaceAll(name, " ", "_"), parameters);
}

void Analytics::GemsEarned(int gems, std::string_view source) { SendEarned("earn_gems", gems, source); }

void Analytics::GemsSpent(int gems, std::string_view spentOn, std::string_view spendCategory) {
  Send(
      "spend_gems",
      {{"value", gems}, {"item_name", std::string(spentOn)}, {"spend_category", std::string(spendCategory)}});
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
  Send("inventory_add",
       {{"value", std::string(itemId)}, {"amount", amount}, {"source", std::string(source)}});
}

}  // namespace Tovra
