#pragma once

#include <string>
#include <vector>

#include "engine/Math/Color.h"
#include "engine/Scene/Component.h"
#include "game/Setting/ManagerRoles.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// How each rarity and each room of a manager looks on deals and rewards.
class ManagerVisualSO final : public Engine::Component {
 public:
  struct ManagerVisual {
    void Fields(Engine::FieldList& f);

    RarityLevels Rarity = RarityLevels::Common;
    const Engine::Sprite* dailyDealRarityLabelBackground = nullptr;
    Engine::Color dailyDealCircleColor;
    const Engine::Sprite* rewardBackground = nullptr;
    Engine::Color rewardBlurColor;
  };

  struct ManagerRoomVisual {
    void Fields(Engine::FieldList& f);

    ManagerRoles Role = ManagerRoles::None;
    const Engine::Sprite* roomIcon = nullptr;
    const Engine::Sprite* backgroundPattern = nullptr;
    // A label's key.
    std::string roomName;
  };

  // Both are null without an entry.
  static const ManagerVisual* GetVisualForRarity(RarityLevels rarity);
  static const ManagerRoomVisual* GetVisualForRoom(ManagerRoles role);

  void Fields(Engine::FieldList& f);

  std::vector<ManagerVisual> RarityVisuals;
  std::vector<ManagerRoomVisual> RoomVisuals;
};

}  // namespace Tovra
