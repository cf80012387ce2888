/*
 * Gathers the boosts that work at the player's location and shows them as rows. Boosts from items
 * and from videos come with the time they have left; the lasting ones come from a table and have
 * none. An empty time is the only thing that tells the two kinds apart, and the row chooses its
 * look by it. The lists are built afresh on each call and hold finished texts, so a countdown
 * moves only when the caller builds and shows them again.
 */
#include "game/UI/Popup/Boosts/ActiveBoostList.h"

#include <cmath>

#include "engine/Core/NumberText.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Economy/ProfitBoostManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CurrencySkin.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/ConsumableBoostState.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Profit = ProfitBoostManager;

const Engine::ComponentRegistration<ActiveBoostWidget> RegisteredActiveBoostWidget;
const Engine::ComponentRegistration<ActiveBoostList> RegisteredActiveBoostList;

const std::string& Here() { return BaseComponent::gameState()->CurrentLocationId; }

// Rounds up, so that a boost with 0.4 seconds left still shows one second and not zero.
std::string TimeText(double seconds) {
  return Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(std::ceil(seconds)), 3);
}

// Gives one row to each active boost, even to two of the same strength; nothing is added up here.
std::vector<ActiveBoost> Consumables(ConsumableBoostType type) {
  const std::string effect = type == ConsumableBoostType::GrowthMultiplier
                                 ? Language::Lookup("growth-value", "{0}x Growth Boost")
                                 : Language::Lookup("boost-value", "{0}x Profit Boost");
  std::vector<ActiveBoost> boosts;
  for (const auto& boost : ConsumableBoostManager::ActiveBoosts(Here(), type)) {
    boosts.push_back({boost->Setting()->IconSprite(),
                      Strings::Format(effect, {Engine::FloatText(boost->Setting()->Multiplier)}),
                      TimeText(boost->TimeLeft())});
  }
  return boosts;
}

// What lasts for as long as the player keeps what it comes from.
struct Lasting {
  // Asked anew for each list. A result of 1 or less means that there is nothing to show.
  double (*Multiplier)(std::string_view locationId);
  // Null for that of research, which some events have their own of.
  const char* Icon;
  Language::Text Description;
};

// The order here is the order of the rows. A new lasting boost needs only a line in this table,
// provided that its multiplier can be asked by location.
constexpr Lasting LastingBoosts[] = {
    {Profit::GetGoldenChickenMultiplier, "ui_icon_gold_chicken_cashier",
     Language::Text{"profit-boost-golden-chicken", "x{0} Golden Chicken"}},
    {Profit::GetFriendsMultiplier, "ui_icon_friends", Language::Text{"profit-boost-friends", "x{0} Friends"}},
    {Profit::GetSkillTreeMultiplier, nullptr, Language::Text{"profit-boost-skill-tree", "x{0} Skill Tree"}},
    {Profit::GetPrestigeMultiplier, "ui_icon_star_strain",
     Language::Text{"profit-boost-prestige", "x{0} Prestige"}},
    {Profit::GetPermanentOfferMultiplier, "Boost-Profit",
     Language::Text{"profit-boost-offer", "x{0} Profit for good"}},
    {Profit::GetEventProfitBoostMultiplier, "Boost-Profit",
     Language::Text{"profit-boost-event", "x{0} Event profit"}}};

}  // namespace

// Shows exactly one of the two roots. Rows may be filled again with another boost, so both are set
// each time.
void ActiveBoostWidget::Show(const ActiveBoost& boost) {
  _icon->SetSprite(boost.Icon);
  _infoLabel->SetText(boost.Description);
  _timeLeftLabel->SetText(boost.TimeLeft);
  _timeRoot->SetActive(!boost.TimeLeft.empty());
  _lastingRoot->SetActive(boost.TimeLeft.empty());
}

void ActiveBoostWidget::Fields(Engine::FieldList& f) {
  f("Icon", _icon);
  f("InfoLabel", _infoLabel);
  f("TimeLeftLabel", _timeLeftLabel);
  f("TimeRoot", _timeRoot);
  f("LastingRoot", _lastingRoot);
}

// Puts items first, then videos, then what lasts. The rows are the parts only; the total is worked
// out elsewhere.
std::vector<ActiveBoost> ActiveBoostList::OfProfit() {
  std::vector<ActiveBoost> boosts = Consumables(ConsumableBoostType::ProfitMultiplier);
  // A multiplier of 1 changes nothing, so the row appears only above that.
  if (const double videos = Profit::GetAdMultiplier(Here()); videos > 1) {
    boosts.push_back({AssetManager::FindSprite("ui_icon_ads"),
                      Strings::Format(Language::Lookup("x2-ad-boost", "{0}x Ad Boost"),
                                      {EngineExtensions::ReadableWithDecimals(videos)}),
                      TimeText(GlobalAdBoostManager::LocationBoostTimeRemaining(Here()))});
  }
  for (const Lasting& lasting : LastingBoosts) {
    const double multiplier = lasting.Multiplier(Here());
    // With 1 for friends and 1.5 for prestige, friends are left out and prestige gets a row.
    if (multiplier <= 1) continue;
    // The time is left empty on purpose, which makes the row show itself as lasting. Only an entry
    // without an icon asks for the sprite of the research points.
    boosts.push_back(
        {lasting.Icon ? AssetManager::FindSprite(lasting.Icon) : CurrencySkin::ResearchPointSprite(),
         Strings::Format(Language::Lookup(lasting.Description),
                         {EngineExtensions::ReadableWithDecimals(multiplier)})});
  }
  return boosts;
}

std::vector<ActiveBoost> ActiveBoostList::OfGrowth() {
  return Consumables(ConsumableBoostType::GrowthMultiplier);
}

void ActiveBoostList::Show(std::vector<ActiveBoost> boosts) {
  // Must be stored before the refresh, because GetDataItems hands out this member.
  _boosts = std::move(boosts);
  Refresh();
}

}  // namespace Tovra
