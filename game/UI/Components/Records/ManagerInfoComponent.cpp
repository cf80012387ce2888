/*
 * Writes a manager's setting, card state and timers into whichever labels and images the card has.
 * Refresh looks up the ManagerState for the current setting and then runs the Show methods, which
 * rely on both being there. Step works apart from that: it reads managerLocationState, moves the
 * bars, and calls ShowTimerTexts when the rounded-up second changes. The two meet in
 * _shownSeconds, which Refresh resets so that the next Step writes the texts anew.
 */
#include "game/UI/Components/Records/ManagerInfoComponent.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/Clips/ClipPlayer.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/RarityColors.h"
#include "game/Skins/RarityFrames.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/GameState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Records/ManagerBoostInfoComponent.h"
#include "game/UI/Components/Records/ManagerWidgets.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ManagerInfoComponent> RegisteredManagerInfoComponent;

struct RoleLook {
  const char* Icon;
  Language::Text Title;
};

// In the order of the roles.
constexpr std::array<RoleLook, 3> RoleLooks{{
    {"ui_icon_grow", Language::Text{"popup-manager-growroom-title", "Grow Room Manager"}},
    {"ui_icon_bottling", Language::Text{"popup-manager-bottling-title", "Bottling Manager"}},
    {"ui_icon_dispensary", Language::Text{"popup-manager-dispensary-title", "Dispensary Manager"}},
}};

// The Put and Fill helpers skip a part that the layout leaves out, so callers pass any part
// without a test.
void Put(Engine::Ref<Engine::Label> label, std::string_view text) {
  if (label) label->SetText(text);
}

void Put(Engine::Ref<Engine::Image> image, const Engine::Sprite* sprite) {
  if (image) image->SetSprite(sprite);
}

void Fill(Engine::Ref<Engine::Image> image, float amount) {
  if (image) image->SetFillAmount(amount);
}

// Rounds up, so 59.2 goes to the formatter as 60, and zero appears only once nothing is left.
std::string TimeText(double seconds) {
  return Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(std::ceil(seconds)));
}

}  // namespace

void ManagerInfoComponent::UpgradeStateSettings::Fields(Engine::FieldList& f) {
  f("ProgressBarBackground", ProgressBarBackground);
  f("ProgressBarFill", ProgressBarFill);
  f("Arrow", Arrow);
}

// With no setting, game state or manager state it returns early and the card keeps what it showed.
// The state has to be found before the Show methods run, as ShowCards dereferences it without a
// test.
void ManagerInfoComponent::Refresh() {
  if (!managerSetting || !gameState()) return;
  managerState = gameState()->FindOrCreateManagerState(managerSetting->Key);
  if (!managerState) return;
  // No countdown of zero or more gives this value, so the next Step writes the timer texts even if
  // the second is the same as before.
  _shownSeconds = -1;
  Put(NameLabel, managerSetting->Name);
  Put(DurationLabel, TimeText(managerState->Duration()));
  Put(Icon, managerSetting->HeadSprite());
  Put(AbilityIcon, AssetManager::FindSprite(managerSetting->BoostIconName));
  ShowRarity();
  ShowRole();
  ShowCards();
  ShowBoosts();
}

void ManagerInfoComponent::Enabled() {
  if (RefreshOnEnable) Refresh();
}

// A setting that is already there ends this at once, without a refresh. Otherwise it is taken from
// one of the states; with both present, the location state's setting wins because it is assigned
// last.
void ManagerInfoComponent::Started() {
  if (managerSetting) return;
  if (managerState) managerSetting = managerState->managerSetting();
  if (managerLocationState) managerSetting = managerLocationState->Setting();
  Refresh();
}

void ManagerInfoComponent::Step() {
  if (!managerLocationState) return;
  const ManagerLocationState& manager = *managerLocationState;
  const bool isActive = manager.IsBoostActive();
  // The bar is hidden only when no boost runs and HideProgressIfInactive is set; otherwise it
  // stays visible and shows an empty fill.
  if (ProgressFill) ProgressFill->Object().SetActive(isActive || !HideProgressIfInactive);
  Fill(ProgressFill, isActive ? manager.ActivePercentCompleted() : 0);
  if (!isActive && manager.IsCooldownActive()) Fill(CooldownProgressFill, manager.CooldownPercentFilled());

  // A manager with reuse logic waits for its reuse cool-down, and that takes the place of the
  // plain one.
  const ManagerReuseLogic reuse = manager.managerReuseLogic();
  const double waiting = reuse.HasReuseLogic() ? reuse.GetRemainReuseCoolDown() : manager.CooldownTimeLeft();
  const double seconds = std::ceil(isActive ? manager.ActiveTimeLeft() : waiting);
  // The exchange stores the new second and compares the old one. At 12.9 and 12.1 seconds left
  // both round up to 13, so the texts are written once; at 12.0 they are written again.
  if (std::exchange(_shownSeconds, seconds) != seconds) ShowTimerTexts();
}

// The parts marked MayBeAbsent are those that the methods test before use, so a new one needs such
// a test too.
void ManagerInfoComponent::Fields(Engine::FieldList& f) {
  using enum Engine::FieldOption;
  f("RefreshOnEnable", RefreshOnEnable);
  f("HideProgressIfInactive", HideProgressIfInactive);
  f("BoostActiveLabelPrefix", BoostActiveLabelPrefix);
  f("CooldownLabelPrefix", CooldownLabelPrefix);
  f("UpgradeAvailableSettings", UpgradeAvailableSettings);
  f("UpgradeNotAvailableSettings", UpgradeNotAvailableSettings);
  f("NameLabel", NameLabel, MayBeAbsent);
  f("RarityLabel", RarityLabel, MayBeAbsent);
  f("DurationLabel", DurationLabel, MayBeAbsent);
  f("ManagerLevelLabel", ManagerLevelLabel, MayBeAbsent);
  f("RoleLabel", RoleLabel, MayBeAbsent);
  f("Icon", Icon, MayBeAbsent);
  f("RoomIcon", RoomIcon, MayBeAbsent);
  f("AbilityIcon", AbilityIcon, MayBeAbsent);
  f("BannerToggle", BannerToggle, MayBeAbsent);
  f("RarityColorImages", RarityColorImages);
  f("RarityFrameImages", RarityFrameImages);
  f("LevelStarRoot", LevelStarRoot, MayBeAbsent);
  f("ShineRoot", ShineRoot, MayBeAbsent);
  f("BoostInfoRoot", BoostInfoRoot, MayBeAbsent);
  f("UpgradeAvailableAnimation", UpgradeAvailableAnimation, MayBeAbsent);
  f("PresetBoostInfo", PresetBoostInfo, MayBeAbsent);
  f("CardValueLabel", CardValueLabel, MayBeAbsent);
  f("CardProgressFill", CardProgressFill, MayBeAbsent);
  f("CardProgressBarBackgroundImage", CardProgressBarBackgroundImage, MayBeAbsent);
  f("CardUpgradeProgressArrow", CardUpgradeProgressArrow, MayBeAbsent);
  f("ProgressBarLabel", ProgressBarLabel, MayBeAbsent);
  f("CooldownProgressBarLabel", CooldownProgressBarLabel, MayBeAbsent);
  f("ReuseCost", ReuseCost, MayBeAbsent);
  f("TimeLeft", TimeLeft, MayBeAbsent);
  f("ProgressFill", ProgressFill, MayBeAbsent);
  f("CooldownProgressFill", CooldownProgressFill, MayBeAbsent);
  f("ReuseRefreshProgressBar", ReuseRefreshProgressBar, MayBeAbsent);
}

// The banner is picked by the enumerator's name, so renaming a rarity also means renaming the
// banner's child. With a banner the label takes the default colour, without one the colour of the
// rarity. Frame images keep their sprite when the rarity has no frame.
void ManagerInfoComponent::ShowRarity() {
  const RarityLevels rarity = managerSetting->Rarity;
  const std::string_view name = Engine::EnumName(rarity);
  const Engine::Color colour = RarityColors::Lookup(rarity);
  Put(RarityLabel, ManagerRarityText(rarity));
  if (RarityLabel) RarityLabel->SetColor(BannerToggle ? Engine::Color() : colour);
  if (BannerToggle) BannerToggle->Show(name);
  for (const auto& image : RarityColorImages) {
    if (image) image->SetColor(colour);
  }
  if (const Engine::Sprite* frame = RarityFrames::Lookup(rarity)) {
    for (const auto& image : RarityFrameImages) Put(image, frame);
  }
}

void ManagerInfoComponent::ShowRole() {
  const auto role = static_cast<std::size_t>(managerSetting->Role);
  // A role outside the table leaves the icon and title as they were. The cast is unsigned, so a
  // negative role would become a huge index and stop here as well.
  if (role >= RoleLooks.size()) return;
  Put(RoomIcon, AssetManager::FindSprite(RoleLooks[role].Icon));
  Put(RoleLabel, Language::Lookup(RoleLooks[role].Title));
}

void ManagerInfoComponent::ShowCards() {
  const ManagerState& card = *managerState;
  if (LevelStarRoot) LevelStarRoot->SetActive(card.IsUnlocked());
  Put(ManagerLevelLabel, std::to_string(card.Level));
  // Only an unlocked card can count as full. A locked one without cards reads "0 / 1"; an unlocked
  // one with 3 cards of 10 reads "3 / 10".
  const bool isMax = card.IsUnlocked() && card.IsMaxUpgradeLevel();
  // The first card unlocks it.
  const int needed = card.IsUnlocked() ? card.CardsRequiredForNextLevel() : 1;
  Put(CardValueLabel, isMax ? Language::Lookup("max", "Max")
                            : std::to_string(card.ManagerCardCount()) + " / " + std::to_string(needed));
  // The look of the bar depends on the cards alone. The shine below also asks for the country, the
  // level and the price, so a bar can look ready on a card that does not shine.
  const auto& look = card.HasCardsForLevelUp() ? UpgradeAvailableSettings : UpgradeNotAvailableSettings;
  Put(CardProgressBarBackgroundImage, look.ProgressBarBackground);
  Put(CardProgressFill, look.ProgressBarFill);
  Put(CardUpgradeProgressArrow, look.Arrow);
  Fill(CardProgressFill, isMax ? 1 : card.CardProgressTowardsUpgrade());

  const bool shines =
      card.IsUnlocked() && card.IsCountryUnlocked() && !card.IsMaxLevel() && card.CanAffordLevelUp();
  if (ShineRoot) ShineRoot->SetActive(shines);
  // A clip that is already in the wanted state is left alone, so repeated refreshes do not restart
  // it.
  if (!UpgradeAvailableAnimation || shines == UpgradeAvailableAnimation->IsPlaying()) return;
  if (shines) {
    UpgradeAvailableAnimation->Play();
  } else {
    // Puts the card back in the clip's first pose instead of leaving it in mid-motion.
    UpgradeAvailableAnimation->Sample(0);
  }
}

// The preset is a hidden template. Its two copies are made on the first call and reused later, so
// further refreshes only hand them the current manager.
void ManagerInfoComponent::ShowBoosts() {
  if (!PresetBoostInfo || !BoostInfoRoot) return;
  PresetBoostInfo->Object().SetActive(false);
  while (_boostLines.size() < 2) {
    _boostLines.emplace_back(Engine::Instantiate(*PresetBoostInfo, *BoostInfoRoot));
    // Counted after the insertion, so the lines are numbered 1 and 2, not from 0.
    _boostLines.back()->BoostNumber = static_cast<int>(_boostLines.size());
  }
  for (const auto& line : _boostLines) {
    line->managerSetting = managerSetting;
    line->Refresh();
  }
}

// Needs managerLocationState, which its caller Step has tested. A running boost comes first, then
// the plain cool-down, then reuse; only the labels of the case that applies are written. The fill
// of the reuse bar is set here too, so it moves once a second and not with each Step.
void ManagerInfoComponent::ShowTimerTexts() {
  const ManagerLocationState& manager = *managerLocationState;
  const ManagerReuseLogic reuse = manager.managerReuseLogic();
  if (manager.IsBoostActive()) {
    Put(ProgressBarLabel, BoostActiveLabelPrefix + TimeText(manager.ActiveTimeLeft()));
  } else if (!reuse.HasReuseLogic()) {
    if (manager.IsCooldownActive())
      Put(CooldownProgressBarLabel, CooldownLabelPrefix + TimeText(manager.CooldownTimeLeft()));
  } else {
    Put(TimeLeft, ManagerReuseLogic::UpdateTimerText(reuse.GetRemainReuseCoolDown()));
    Fill(ReuseRefreshProgressBar, reuse.UpdateProgressBarPercentage());
    Put(ReuseCost, std::to_string(reuse.GetReusePrice(reuse.GetCurrentReuseStep())));
  }
}

}  // namespace Tovra
