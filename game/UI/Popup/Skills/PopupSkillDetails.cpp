/*
 * Shows what a skill does now and next, and sells its next level, or the points that are missing
 * for it. ShowSkillDetails checks the skill and keeps it in SkillSetting, which the other methods
 * need for finding its state. OnBeforeShow sets what depends on the skill alone and ties Refresh
 * to level-ups, unlocks and changes of the points. PurchaseClicked either levels up or opens the
 * offer, whose confirmation spends gems and leaves the level-up to another tap.
 */
#include "game/UI/Popup/Skills/PopupSkillDetails.h"

#include <algorithm>

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Managers/Cards/SkillTreeManager.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/GameState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Shortfall.h"
#include "game/UI/Popup/Skills/SkillTreeNode.h"
#include "game/Util/ColorHelper.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<PopupSkillDetails> RegisteredPopupSkillDetails;

std::string PointsWord(int count = 2) {
  return RewardKind::Of(ERewardType::SkillPoints)
      .Name({}, count, BaseComponent::gameState()->CurrentLocationId);
}

// At level 0 what the first level will bring.
const Engine::Ptr<SkillUpgradeLevelSetting>& ShownLevelOf(const SkillState& skill) {
  // Both the check before showing and Refresh go through here, so they agree on the level in
  // question.
  return skill.Level > 0 ? skill.CurrentLevelSettings() : skill.LockedLevelSetting();
}

std::string Amount(int amount) { return std::string(Strings::Trim(NumberFormat::LetterSuffix(amount, 1))); }

}  // namespace

void PopupSkillDetails::Open(const ScreenRequest& request) {
  ShowSkillDetails(GameSettingsManager::FindEventOrMainSkill(request.Key));
}

// Without a skill, a state or a level to describe, nothing is shown. SkillSetting changes after
// these checks, so a failed call leaves the former skill in place.
void PopupSkillDetails::ShowSkillDetails(Engine::Ptr<SkillTreeSetting> skill) {
  if (!skill) return;
  const auto& record = SkillTreeManager::FindEventOrMainSkillState(skill->Key);
  if (!record) return;
  // Refresh reads this level without a check and relies on this one.
  if (!ShownLevelOf(*record))
    return Quelmar::Dev::LogError("SkillState.LockedLevelSetting == null for " + skill->Key);
  SkillSetting = std::move(skill);
  Show();
}

void PopupSkillDetails::Refresh() {
  const Engine::Ptr<SkillState> skill = FindSkillState();
  // The state can be gone while the popup is open; then there is nothing left to describe.
  if (!skill) return Hide();
  const auto& next = skill->NextLevelSettings();
  const auto& shown = ShownLevelOf(*skill);
  const std::string colour = ColorHelper::ColorToHex(SkillValueColor).substr(1);
  _node->Refresh();
  // The button looks active even when points are short, because a tap then offers to buy them. The
  // shine is kept for an upgrade that can be purchased.
  _buttonImage->Show(skill->IsUnlocked() && next ? "Active" : "Inactive");
  _shineRoot->SetActive(skill->CanPurchaseUpgrade());
  _skillDescription->SetText(shown->GetDescription());
  const std::string effect = shown->GetEffectDescription(colour);
  _skillEffectDescription->SetText(
      skill->Level > 0 ? effect : Strings::Format(Lookup("when-purchased", "When purchased, {0}"), {effect}));
  // At level 0 the main text already describes level 1, so this line goes on to level 2. At level
  // 3 it describes level 4, and at the top level it is hidden.
  const auto& following = skill->Level > 0 ? next : skill->SettingsOfLevel(2);
  _nextLevelRoot->SetActive(following != nullptr);
  _nextLevelDescription->SetText(following ? Strings::Format(Lookup("next-level", "Next Level: {0}"),
                                                             {following->BoostValueFormatted(colour)})
                                           : "");
  // This is the price of next, the level that a tap buys, and not of following, which is one
  // further on at level 0.
  _upgradeCost->SetText(next ? std::to_string(next->SkillPointCost) : Lookup("max", "Max"));
}

void PopupSkillDetails::PurchaseClicked() {
  if (!IsVisible()) return;
  // Missing points are looked at first, so that the player gets an offer and not just a refusal.
  if (const int missing = GetSkillPointsMissingForLevelUp(); missing > 0) return ShowBuySkillPoints(missing);
  if (!CanPurchase()) return;
  // The board celebrates it.
  const Engine::Ptr<SkillState> skill = FindSkillState();
  // The state is fetched before and held on its own, and the popup is told to hide before the
  // level-up is announced.
  Hide();
  skill->LevelUp();
}

void PopupSkillDetails::HideBuySkillPoints() {
  SoundManager::Play(HideSoundName);
  _buyRoot->SetActive(false);
}

void PopupSkillDetails::OnConfirmBuySkillPoints() {
  // None once a first tap has bought them.
  const int missing = GetSkillPointsMissingForLevelUp();
  if (missing < 1) return;
  // With a cost of 12 and 9 points in hand, 3 are missing; at 5 gems a point that makes 15 gems.
  const int gems = missing * CurrentSkillTree::PricePerPoint();
  // The callback takes the count by value, as it would come out as 0 once the points are added. If
  // this returns false, the offer stays open and no points drop.
  if (!Shortfall::SpendGems(gems, "SkillPoints",
                            CurrentSkillTree::IsOfEvent() ? "EventSkillTree" : "SkillTree",
                            [missing] { CurrentSkillTree::AddPoints(missing, "gems"); }))
    return;
  HideBuySkillPoints();
  DooberController::Instance()->DropSkillPoints(missing, missing, {});
}

int PopupSkillDetails::GetSkillPointsMissingForLevelUp() const {
  const auto& skill = FindSkillState();
  const auto* next = skill ? skill->NextLevelSettings().Get() : nullptr;
  // Having more points than the cost gives 0, not a negative count: 5 - 8 becomes 0. A skill
  // without a state or a next level gives 0 too, which callers take as nothing to buy.
  return next ? std::max(next->SkillPointCost - CurrentSkillTree::Points(), 0) : 0;
}

void PopupSkillDetails::OnBeforeShow() {
  _buyRoot->SetActive(false);
  _bannerTitle->SetText(Lookup(SkillSetting->Key + "-name", SkillSetting->Name));
  _node->Settle();
  _node->Show(SkillSetting);
  KeepFresh([this] { Refresh(); },
            {GameEvents::OnSkillLevelUp, GameEvents::OnSkillUnlocked, CurrentSkillTree::Points});
}

void PopupSkillDetails::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("SkillValueColor", SkillValueColor);
  f("BannerTitle", _bannerTitle);
  f("SkillDescription", _skillDescription);
  f("SkillEffectDescription", _skillEffectDescription);
  f("NextLevelDescription", _nextLevelDescription);
  f("NextLevelRoot", _nextLevelRoot);
  f("UpgradeCost", _upgradeCost);
  f("SkillTreeNode", _node);
  f("ButtonImage", _buttonImage);
  f("ShineRoot", _shineRoot);
  f("BuyMissingSkillPointsRoot", _buyRoot);
  f("BuyMissingSkillPointsTitle", _buyTitle);
  f("BuyMissingSkillPointsDescriptionLabel", _buyDescription);
  f("BuyMissingSkillPointsGemCostLabel", _buyGemCost);
  f("PurchaseClicked", &PopupSkillDetails::PurchaseClicked);
  f("HideBuySkillPoints", &PopupSkillDetails::HideBuySkillPoints);
  f("OnConfirmBuySkillPoints", &PopupSkillDetails::OnConfirmBuySkillPoints);
}

const Engine::Ptr<SkillState>& PopupSkillDetails::FindSkillState() const {
  // Looked up by key on each call and not stored, because a reset can replace the records.
  return SkillTreeManager::FindEventOrMainSkillState(SkillSetting->Key);
}

// Tells the player the reason when it returns false, so it belongs to a tap and not to drawing.
// The first test that fails picks the message: locked, then top level, then too few points.
bool PopupSkillDetails::CanPurchase() const {
  const auto& skill = FindSkillState();
  if (!skill || !skill->IsUnlocked()) {
    Say("skill-not-unlocked", "You have not unlocked this skill yet!");
  } else if (skill->isMaxLevel()) {
    Say("skill-max", "This skill is already at max level!");
  } else if (!skill->CanAffordLevelUp()) {
    Say("not-enough", "You don't have enough {0}!", {PointsWord()});
  } else {
    return true;
  }
  return false;
}

// These numbers are for display. OnConfirmBuySkillPoints works out the count and the price itself
// when the player agrees.
void PopupSkillDetails::ShowBuySkillPoints(int missing) {
  SoundManager::Play(ShowSoundName);
  _buyTitle->SetText(Strings::Format(Lookup("missing", "Missing {0}"), {PointsWord(missing)}));
  _buyDescription->SetText(Strings::Format(Lookup("buy-count-with-gems", "Buy {0} {1} with Gems?"),
                                           {Amount(missing), PointsWord(missing)}));
  _buyGemCost->SetText(Amount(missing * CurrentSkillTree::PricePerPoint()));
  _buyRoot->SetActive(true);
}

}  // namespace Tovra
