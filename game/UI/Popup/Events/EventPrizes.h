#pragma once

#include <string>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseComponent.h"
#include "game/Setting/Forward.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

struct EventRewardSetting;

// What an event has to win, as its invitation puts it.
struct EventPrize {
  // Of the rarest manager cards only, with how many of these there are. No text without any.
  static EventPrize OfManagers(const std::vector<Engine::Ptr<EventRewardSetting>>& rewards);
  // The first or the second strain that the event gives away, with all its cards. No text without one.
  static EventPrize OfStrain(const EventSetting& event, bool isSecond);
  static EventPrize OfCount(const std::vector<Engine::Ptr<EventRewardSetting>>& rewards);
  // How much of these two comes to whoever does not buy the golden vault. Empty where that has none of it.
  static std::string WithoutVault(const std::vector<Engine::Ptr<EventRewardSetting>>& rewards);

  const Engine::Sprite* Picture = nullptr;
  // Without one of the event's own, the card is that of the rarity.
  const Engine::Sprite* Card = nullptr;
  RarityLevels Rarity = RarityLevels::Common;
  std::string Text{};
  // The player does not have that strain yet.
  bool IsNew = false;
  std::string StrainKey{};
};

// Shows one of them, and stays away without one. A strain's card leads to its details.
class EventPrizeCard final : public BaseComponent {
 public:
  void Show(EventPrize prize);

  void OnClicked();

  void Fields(Engine::FieldList& f);

 private:
  EventPrize _prize;
  Engine::Ref<Engine::Image> _card, _picture;
  Engine::Ref<Engine::Label> _text;
  Engine::Ref<Engine::SceneObject> _newTag;
};

}  // namespace Tovra
