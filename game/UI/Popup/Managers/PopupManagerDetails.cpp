/*
 * Shows one manager's card and sells its next level. ShowManagerDetails picks the setting and the
 * state that the other methods read, so both must be set before the popup shows. OnBeforeShow
 * fills in what stays fixed and registers Refresh for what moves with Tokins, level and card
 * count. UpgradeClicked levels up and hands over to the reveal popup, or else finds out what
 * stands in the way. Where a shortfall can be bought off, the offer is given UpgradeClicked again
 * as its follow-up.
 */
#include "game/UI/Popup/Managers/PopupManagerDetails.h"

#include "engine/Clips/ClipPlayer.h"
#include "engine/Core/NumberText.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/RarityColors.h"
#include "game/State/Cards/HasCardsHere.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Records/ManagerWidgets.h"
#include "game/UI/Components/Text/PriceColor.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Managers/ManagerPortrait.h"
#include "game/UI/Popup/Managers/ManagerTexts.h"
#include "game/UI/Popup/Managers/PopupManagerUpgrade.h"
#include "game/UI/Popup/Shortfall.h"
#include "game/UI/Widgets/ChangeRow.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using namespace Engine;
using Language::Lookup;

const ComponentRegistration<PopupManagerDetails> RegisteredPopupManagerDetails;

// In the order of the roles.
constexpr std::string_view RoomIcons[] = {"Product32-Bud", "Green-Jar", "Sale-Tablet"};

std::string Top() { return Lookup("max", "Max"); }

}  // namespace

void PopupManagerDetails::Open(const ScreenRequest& request) {
  // A null result is dropped by ShowManagerDetails, so nothing opens then.
  ShowManagerDetails(GameSettingsManager::FindManager(request.Key));
}

void PopupManagerDetails::ShowManagerDetails(Ptr<ManagerSetting> manager) {
  if (!manager || !HasCardsHere()) return;
  const auto& card = gameState()->FindOrCreateManagerState(manager->Key);
  if (!card) return;
  // Both members change only after the checks have passed, so a refused call leaves the earlier
  // manager in place. The move comes last because the Key is read from the parameter above.
  managerSetting = std::move(manager);
  managerState = card;
  Show();
}

// Tries to level up first and looks for the reason only if that fails: top level, locked, too few
// cards, too few Tokins. The top is ruled out early because the price of a next level is read
// further down.
void PopupManagerDetails::UpgradeClicked() {
  const auto reveal = PopupManagerUpgrade::Instance();
  // A tap while the reveal is still up is ignored, so a level is not bought behind the celebration
  // of the last one.
  if (!IsVisible() || reveal->IsVisible()) return;
  // A local pointer keeps the rest of the method on this manager, even if the member is set to
  // another in the meantime.
  const Ptr<ManagerSetting> manager = managerSetting;
  // Must be collected before LevelUp, while the state still stands at the old level. Afterwards
  // the same call would start from the new one.
  const std::vector<std::string> changes = ManagerTexts::GetUpdatedValues(*managerState, manager->Role);
  if (managerState->LevelUp()) {
    // A new level also ends the manager's rest at the current location.
    locationState()->FindOrCreateManager(*manager)->ResetCooldown();
    return reveal->ShowForManager(manager, changes);
  }
  if (IsAtTop()) return Say("upgrade-max", "{0} is upgraded to the Maximum level.", {manager->Name});
  if (!managerState->IsUnlocked()) return Say(Lookup("manager-locked", "Find a card to unlock"));
  if (!managerState->HasCardsForLevelUp()) return OfferCards();
  const double price = managerState->NextLevelCost()->Tokins;
  // After the offer the whole method runs again, so level, cards and price are checked afresh
  // instead of being taken from before.
  if (gameState()->Tokins() < price)
    Shortfall::Offer(Showing(), Shortfall::Currency::Tokins, price, [this] { UpgradeClicked(); });
}

void PopupManagerDetails::OnBeforeShow() {
  _outfitRoot->Show(*managerSetting);
  _managerNameLabel->SetText(managerSetting->Name);
  _managerTypeLabel->SetText(ManagerTexts::RoleTitle(managerSetting->Role));
  // The text is found by the manager's key, so a key "abc" looks up "abc-description".
  _descriptionLabel->SetText(Lookup(managerSetting->Key + "-description"));
  // A role without an icon in the table leaves the sprite as it is. The cast to an unsigned type
  // lets one comparison cover both ends, as a negative role would become a huge number.
  if (const auto role = static_cast<std::size_t>(managerSetting->Role); role < std::size(RoomIcons))
    _roomIcon->SetSprite(AssetManager::FindSprite(RoomIcons[role]));
  SetRarityObjects();
  // These three are what the price, the progress bar and the stats depend on. Anything else that
  // Refresh comes to show needs its own entry here, or it could go stale while the popup is open.
  KeepFresh([this] { Refresh(); }, {Follow::Tokins, [this] { return managerState->Level; },
                                    [this] { return managerState->ManagerCardCount(); }});
  // Another location may have other cards.
  GameEvents::OnLocationChanged.Subscribe(Showing(), [this] { Hide(); });
}

// Keeps the clip in step with the shine, which ShowPrice switches on when an upgrade can be
// bought. Acting only on a difference avoids calling Play again at each step while the clip is
// running.
void PopupManagerDetails::StepWhileVisible() {
  const bool beckons = _shineRoot->IsActive();
  if (beckons == _upgradeAvailableAnimation->IsPlaying()) return;
  if (beckons) {
    _upgradeAvailableAnimation->Play();
  } else {
    _upgradeAvailableAnimation->Sample(0);
  }
}

void PopupManagerDetails::Fields(FieldList& f) {
  Popup::Fields(f);
  f("ManagerNameLabel", _managerNameLabel);
  f("ManagerLevelLabel", _managerLevelLabel);
  f("ManagerRarityLabel", _managerRarityLabel);
  f("ManagerTypeLabel", _managerTypeLabel);
  f("DescriptionLabel", _descriptionLabel);
  f("CardValueLabel", _cardValueLabel);
  f("ManagerUpgradeCostLabel", _managerUpgradeCostLabel);
  f("BoostCooldownLabel", _boostCooldownLabel);
  f("NextLevelStatLabel", _nextLevelStatLabel);
  f("BackgroundFill", _backgroundFill);
  f("RarityBanner", _rarityBanner);
  f("CardRarityColor", _cardRarityColor);
  f("CardProgressFill", _cardProgressFill);
  f("RoomIcon", _roomIcon);
  f("RarityCards", _rarityCards);
  f("StarRoot", _starRoot);
  f("ShineRoot", _shineRoot);
  f("PriceIcon", _priceIcon);
  f("UpgradeLook", _upgradeLook);
  f("UpgradeAvailableAnimation", _upgradeAvailableAnimation);
  f("OutfitRoot", _outfitRoot);
  f("Duration", _duration);
  f("Boost1", _boost1);
  f("Boost2", _boost2);
  f("UpgradeClicked", &PopupManagerDetails::UpgradeClicked);
}

// Either limit counts as the top. The callers rely on this to keep away from the cost and values
// of a next level.
bool PopupManagerDetails::IsAtTop() const {
  return managerState->IsMaxUpgradeLevel() || managerState->IsMaxLevel();
}

// Redraws what can change while the popup is open. Name, portrait and rarity are set once, in
// OnBeforeShow.
void PopupManagerDetails::Refresh() {
  _managerLevelLabel->SetText(std::to_string(managerState->Level));
  _starRoot->SetActive(managerState->IsUnlocked());
  ShowPrice();
  ShowStats();
}

void PopupManagerDetails::SetRarityObjects() {
  const RarityLevels rarity = managerSetting->Rarity;
  const auto index = static_cast<std::size_t>(rarity);
  // Without a card sprite for this rarity the method leaves before the first change, so colours,
  // sprite and label still match one another.
  if (index >= _rarityCards.size()) return;
  _backgroundFill->SetColor(RarityColors::Lookup(rarity));
  _rarityBanner->SetColor(RarityColors::Lookup(rarity));
  _cardRarityColor->SetSprite(AssetManager::LateBindSprite(_rarityCards[index]));
  _managerRarityLabel->SetText(ManagerRarityText(rarity));
}

void PopupManagerDetails::ShowPrice() {
  const ManagerState& card = *managerState;
  const bool isAtTop = IsAtTop();
  // The order lets the cost be looked at only for an unlocked manager below the top.
  const bool canUpgrade = !isAtTop && card.IsUnlocked() && card.CanAffordLevelUp();
  // At the top no next cost is read. The 0 then passes the comparison with the Tokins below, so
  // "Max" gets the colour of an affordable price.
  const double price = isAtTop ? 0 : card.NextLevelCost()->Tokins;
  _managerUpgradeCostLabel->SetText(isAtTop ? Top() : FixedText(price, 0));
  // The colour speaks of Tokins alone. With enough Tokins but too few cards the price looks
  // affordable while the button stays "Off".
  _managerUpgradeCostLabel->SetColor(PriceColor(price <= gameState()->Tokins()));
  _priceIcon->SetActive(!isAtTop);
  _upgradeLook->Show(canUpgrade ? "On" : "Off");
  // StepWhileVisible reads this object's active flag to decide whether the clip should play.
  _shineRoot->SetActive(canUpgrade);
  // The first card unlocks it.
  const int needed = card.IsUnlocked() ? card.CardsRequiredForNextLevel() : 1;
  // With 3 cards of 10 needed this reads "3 / 10", and a locked manager without cards reads "0 /
  // 1". At the top the text is "Max" and the bar below is full.
  _cardValueLabel->SetText(
      isAtTop ? Top() : std::to_string(card.ManagerCardCount()) + " / " + std::to_string(needed));
  _cardProgressFill->SetFillAmount(isAtTop ? 1 : card.CardProgressTowardsUpgrade());
}

void PopupManagerDetails::ShowStats() {
  using namespace ManagerTexts;
  const ManagerState& card = *managerState;
  const bool isAtTop = IsAtTop();
  // A manager at level 4 gets "Level 5 Stats", the level that the right-hand values belong to.
  _nextLevelStatLabel->SetText(
      isAtTop ? Lookup("max-stats", "Max Stats")
              : Strings::Format(Lookup("next-stats", "Level {0} Stats"), {std::to_string(card.Level + 1)}));
  _boostCooldownLabel->SetText(
      Strings::Format(Lookup("cooldown-colon", "Cooldown: {0}"), {Time(card.Cooldown())}));
  _duration->Show(
      {Time(card.Duration()), isAtTop ? Top() : Time(card.NextDuration()),
       Lookup("boost-duration-tooltip", "How long a shift lasts. After it, the manager takes a rest.")});

  const ManagerRoles role = managerSetting->Role;
  // Fills one row with a booster's present and next value, or hides the row if the manager has no
  // such booster.
  const auto show = [&](ChangeRow& row, const Ptr<Booster>& now, const Ptr<Booster>& next,
                        std::string_view icon) {
    row.Object().SetActive(now && now->BoosterType != BoosterTypes::None);
    // The row is active only if now is set, so now can be dereferenced from here on.
    if (!row.Object().IsActive()) return;
    row.SetIcon(AssetManager::FindSprite(icon));
    // The second value is "Max" at the top, the next booster's value if there is one, and
    // otherwise empty.
    row.Show({GetBoostValueLabel(*now, role),
              isAtTop ? Top()
              : next  ? GetBoostValueLabel(*next, role)
                      : "",
              GetBoostTooltipLabel(*now, role), GetBoostLabel(*now, role)});
  };
  show(*_boost1, card.Boost(), card.NextBoost(), managerSetting->BoostIconName);
  show(*_boost2, card.Boost2(), card.NextBoost2(), managerSetting->Boost2IconName);
}

// Cards are offered for sale unless the manager is Legendary or the settings forbid it. In those
// cases a message just tells how many are missing.
void PopupManagerDetails::OfferCards() {
  if (managerSetting->Rarity != RarityLevels::Legendary && defaultSettings().CanPurchaseManagerCard)
    return Shortfall::OfferCards(Showing(), *managerSetting, [this] { UpgradeClicked(); });
  // With 7 cards of 10 needed the message asks for 3 more. UpgradeClicked comes here only after
  // HasCardsForLevelUp has said no.
  const int missing = managerState->CardsRequiredForNextLevel() - managerState->ManagerCardCount();
  Say(Strings::Format(Lookup("upgrade-need", "To upgrade you need {0} more {1} cards!"),
                      {std::to_string(missing), managerSetting->Name}));
}

}  // namespace Tovra
