#pragma once

#include <vector>

#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

// A trophy on the shelf, or the place of one that the player has missed.
class TrophyInfoComponent final : public BaseComponent {
 public:
  void Show(std::string_view title, std::string_view description, const Engine::Sprite* trophy);
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _trophyTitle, _trophyDescription;
  Engine::Ref<Engine::Image> _trophyImage;
};

// Trophies of events that are no longer configured stay in the saved game and out of sight.
class EarnedTrophyList final
    : public UIListController<TrophyInfoComponent, Engine::Ptr<EventCompletedState>> {
 public:
  int TrophyCount() const { return static_cast<int>(DataItems().size()); }

 private:
  std::vector<Engine::Ptr<EventCompletedState>> GetDataItems() override;
  void RefreshDisplayItem(TrophyInfoComponent& row, const Engine::Ptr<EventCompletedState>& event) override;
};

class MissedTrophyList final : public UIListController<TrophyInfoComponent, Engine::Ptr<EventSetting>> {
  std::vector<Engine::Ptr<EventSetting>> GetDataItems() override;
  void RefreshDisplayItem(TrophyInfoComponent& row, const Engine::Ptr<EventSetting>& event) override;
};

// The trophies that the player has won in events, and the events that have passed without one.
class PopupEventTrophyRoom final : public BasePopup<PopupEventTrophyRoom> {
 public:
  static std::vector<Engine::Ptr<EventSetting>> GetAllMissedEvents();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<EarnedTrophyList> _trophyListController;
  Engine::Ref<MissedTrophyList> _missedTrophies;
  Engine::Ref<Engine::SceneObject> _noTrophiesRoot, _hasTrophiesBanner, _missedEventBanner, _missedEventsRoot;
};

}  // namespace Tovra
