#pragma once

#include "game/UI/Widgets/UIListController.h"

namespace Engine {
class ClipPlayer;
}

namespace Tovra {

class GlidingFill;
struct EventRewardDrop;
struct EventRewardGoalState;
struct EventRewardSetting;
struct EventState;

// What a goal puts into one of the two vaults.
class EventRewardCell final : public BaseComponent {
 public:
  void Show(const EventRewardDrop& reward, bool isStashed, bool isNew);
  void Highlight(bool isOn);

  void StashedTapped();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Label> _nameLabel, _countLabel;
  Engine::Ref<Engine::SceneObject> _stashed, _newTag, _highlight;
};

// One goal of an event, with its piece of the way and its rewards.
class PopupEventPremiumRewardListItem final : public BaseComponent {
 public:
  void Show(EventState& event, const Engine::Ptr<EventRewardGoalState>& goal);
  // How much of its piece the player has come.
  void ShowWay(float share);
  void Celebrate();
  void HighlightFree(bool isOn);

  void FreeItemTapped();
  void PremiumItemTapped();
  void LockIconTapped();

  void Fields(Engine::FieldList& f);

 private:
  void ShowLock(EventState& event) const;
  void ShowPremium(EventState& event, const EventRewardDrop* reward, bool isNew) const;
  // Of a strain it shows the card, of all else the text.
  void Explain(std::size_t place, const EventRewardCell& cell, const std::string& text) const;
  std::string HowToEarn() const;

  Engine::Ptr<EventRewardGoalState> _goal;

  Engine::Ref<EventRewardCell> _free, _premium;
  Engine::Ref<Engine::ClipPlayer> _lock, _node;
  Engine::Ref<Engine::Image> _disc, _trophy;
  Engine::Ref<Engine::SceneObject> _check;
  Engine::Ref<Engine::Label> _goalTargetValue;
  Engine::Ref<GlidingFill> _way;
};

// All goals of an event, in their order.
class PopupEventPremiumRewardList final
    : public UIListController<PopupEventPremiumRewardListItem, Engine::Ptr<EventRewardGoalState>> {
 public:
  void ShowEvent(const Engine::Ptr<EventState>& event);
  // For what was earned since.
  void ShowWay();
  // The goal that was reached last, or else the first.
  Engine::Ref<PopupEventPremiumRewardListItem> Latest();
  Engine::Ref<PopupEventPremiumRewardListItem> ItemOf(const EventRewardSetting& reward);

 private:
  std::vector<Engine::Ptr<EventRewardGoalState>> GetDataItems() override;
  void RefreshDisplayItem(PopupEventPremiumRewardListItem& item,
                          const Engine::Ptr<EventRewardGoalState>& goal) override;
  float ShareOf(std::size_t index) const;

  Engine::Ptr<EventState> _event;
};

}  // namespace Tovra
