/*
 * Shows one skill as locked, open or at its highest level, and plays what happens when it is
 * unlocked or upgraded. Refresh reads the skill's state from the manager and repaints the node
 * from it. Two fields let the picture lag behind that state: _forcedLevel keeps the old star count
 * until the burst is over, and _isAwaited keeps the lock on until OnUnlocked. Settle clears both
 * but does not repaint, so a Refresh has to follow it. Show must come first, as the other steps
 * look the skill up by SkillSetting.
 */
#include "game/UI/Popup/Skills/SkillTreeNode.h"

#include <cmath>
#include <numbers>

#include "engine/Effects/ParticleSystem.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "engine/Tweens/Sequence.h"
#include "engine/Tweens/TweenKinds.h"
#include "engine/Tweens/Tweens.h"
#include "game/Managers/Cards/SkillTreeManager.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Cards/SkillState.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistration<SkillTreeNode> RegisteredSkillTreeNode;

constexpr float StarDistance = 103;
constexpr float DegreesPerStar = 19;
// Slightly longer than the half second of shaking in OnLevelUp, so the shake is over when
// Celebrate begins.
constexpr float BurstSeconds = 0.6f;

}  // namespace

void SkillTreeNode::SkillNodeArt::Fields(FieldList& f) {
  f("BackgroundSprite", BackgroundSprite);
  f("LineColor", LineColor);
  f("IconColor", IconColor);
}

void SkillTreeNode::Show(Ptr<SkillTreeSetting> skill) {
  SkillSetting = std::move(skill);
  _nodeIcon->SetSprite(AssetManager::FindSprite(SkillSetting->Icon));
  Refresh();
}

void SkillTreeNode::Refresh() {
  const Ptr<SkillState> skill = SkillTreeManager::FindEventOrMainSkillState(SkillSetting->Key);
  // A skill without a state counts as locked. The uses of skill further down therefore depend on
  // isLocked being false, or on a shown state that a locked node cannot have.
  const bool isLocked = _isAwaited || !skill || !skill->IsUnlocked();
  _state = isLocked ? State::Locked : skill->isMaxLevel() ? State::Max : State::Open;
  // The last star is still to come.
  const State shown = _state == State::Max && _forcedLevel >= 0 ? State::Open : _state;

  _nodeBackground->SetSprite(ArtOf(shown).BackgroundSprite);
  _nodeIcon->SetColor(ArtOf(shown).IconColor);
  _nodeIcon->SetGreyscale(isLocked);
  _lock->SetActive(isLocked);
  _readyGlow->SetActive(!isLocked && skill->CanPurchaseUpgrade());
  _skillStarRoot->SetActive(shown == State::Open);
  if (shown == State::Open) RefreshStars(_forcedLevel >= 0 ? _forcedLevel : skill->Level);
  RefreshBadge(isLocked ? nullptr : skill.Get());
}

// The tweens are stopped wherever they happen to be, so rotation and scale are put back by hand.
void SkillTreeNode::Settle() {
  Tweens::Kill(_nodeBackground->Object());
  _nodeBackground->transform().SetRotation(0);
  _nodeBackground->transform().SetScale({1, 1});
  // RefreshBadge keeps a visible badge alive, so it has to be hidden here for the next showing to
  // decide afresh.
  _badgeRoot->SetActive(false);
  _upgradeParticle->SetActive(false);
  _forcedLevel = -1;
  _isAwaited = false;
}

void SkillTreeNode::OnClicked() {
  // The state is the one on show, so a skill still awaiting its unlocking opens the info popup.
  Screens::Show(_state == State::Locked ? "PopupSkillLabInfo" : "PopupSkillDetails",
                {.Key = SkillSetting->Key});
}

void SkillTreeNode::OnLevelUp() {
  // The state must already hold the new level. After a step from 2 to 3 this reads 3 and forces 2,
  // so the third star stays empty until Celebrate.
  const int level = SkillTreeManager::FindEventOrMainSkillState(SkillSetting->Key)->Level;
  // Settle resets _forcedLevel, so it must run before the new value is set.
  Settle();
  _forcedLevel = level - 1;
  Refresh();
  _upgradeParticle->SetActive(true);
  FindOn<ParticleSystem>(*_upgradeParticle)->Play();
  ShakeRotation(_nodeBackground, 14, 0.5f);
  Sequence(_nodeBackground->Object()).Wait(BurstSeconds).Call([this, level] { Celebrate(level); });
}

void SkillTreeNode::OnUnlocked() {
  _isAwaited = false;
  Refresh();
  PunchScale(_nodeIcon, 0.5f, 0.5f);
  // The stars start together below the socket and spread to their places as the share goes from 0
  // to 1.
  TweenValue(Object(), 0, 1, 0.5f, [this](double share) { PlaceStars(static_cast<float>(share)); });
}

void SkillTreeNode::Fields(FieldList& f) {
  f("Art", _art);
  f("NodeBackground", _nodeBackground);
  f("NodeIcon", _nodeIcon);
  f("SkillStar", _starPrefab);
  f("SkillStarRoot", _skillStarRoot);
  f("BadgeRoot", _badgeRoot);
  f("Lock", _lock);
  f("ReadyGlow", _readyGlow);
  f("UpgradeParticle", _upgradeParticle);
  f("OnClicked", &SkillTreeNode::OnClicked);
}

// It stays for as long as the screen does, though the level counts as seen from now on.
void SkillTreeNode::RefreshBadge(SkillState* skill) {
  const bool isNew = skill && skill->ShouldAlert();
  // Marking the next level as seen is what ends the alert, so from here on only the badge's own
  // visibility keeps it up, while the upgrade can still be bought.
  if (isNew) skill->LastUpgradeLevelSeen = skill->Level + 1;
  _badgeRoot->SetActive(isNew || (_badgeRoot->IsActive() && skill && skill->CanPurchaseUpgrade()));
}

void SkillTreeNode::RefreshStars(int level) {
  const auto count = static_cast<std::size_t>(SkillSetting->MaxUpgradeLevel());
  // Stars are made anew only when their number changes, and new ones have no place until
  // PlaceStars has run.
  if (_stars.size() != count) {
    for (const auto& star : _stars) star->Object().Destroy();
    _stars.clear();
    while (_stars.size() < count) _stars.emplace_back(&Instantiate(*_starPrefab, *_skillStarRoot));
    PlaceStars(1);
  }
  for (std::size_t index = 0; index < count; index++) {
    const bool isEarned = static_cast<int>(index) < level;
    _stars[index]->SetSprite(AssetManager::FindSprite(isEarned ? "Skill-Star-Full" : "Skill-Star-Empty"));
  }
}

// On an arc below the socket, which opens with the share.
void SkillTreeNode::PlaceStars(float share) {
  // Three stars have their middle at 1 and stand at -19, 0 and 19 degrees. The middle one is then
  // at (0, -103) and the last at about (33.5, -97.4).
  const float middle = (static_cast<float>(_stars.size()) - 1) / 2;
  for (std::size_t index = 0; index < _stars.size(); index++) {
    const float degrees = (static_cast<float>(index) - middle) * DegreesPerStar * share;
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    _stars[index]->transform().SetAnchoredPosition(
        {std::sin(angle) * StarDistance, -std::cos(angle) * StarDistance});
  }
}

void SkillTreeNode::Celebrate(int level) {
  // The forced level has to go before Refresh, or the old star count would be painted again.
  _forcedLevel = -1;
  _nodeBackground->transform().SetRotation(0);
  Refresh();
  // At the highest level the stars are hidden, so the whole node is punched instead. Otherwise
  // level 3 punches the star at index 2, and an index beyond the row is passed over.
  if (_state == State::Max) {
    PunchScale(_nodeIcon, 0.5f, 0.5f);
    PunchScale(_nodeBackground, 0.25f, 0.5f);
    SoundManager::Play("Milestone-Reached");
  } else if (const auto star = static_cast<std::size_t>(level) - 1; star < _stars.size()) {
    PunchScale(_stars[star], 0.5f, 0.5f);
    SoundManager::Play("Glass-Ping");
  }
}

}  // namespace Tovra
