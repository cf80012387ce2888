#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// A finished live event and the trophy that it gave.
struct EventCompletedState : BaseNonComponent {
  // Missing where either is empty.
  static Engine::Ptr<EventCompletedState> CreateForEventId(std::string_view eventId,
                                                           std::string_view rewardType);

  bool HasCompleted() const;
  const Engine::Ptr<EventSetting>& GetEventCompletedSetting() const;
  static std::string GetRewardTitle(std::string_view reward);
  static const Engine::Sprite* GetTrophySprite(std::string_view reward);
  bool operator==(const EventCompletedState& other) const {
    return Key == other.Key && RewardType == other.RewardType;
  }

  void Fields(Engine::FieldList& f);

  std::string Key;
  std::string RewardType;
};

}  // namespace Tovra
