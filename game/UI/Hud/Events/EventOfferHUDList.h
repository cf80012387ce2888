#pragma once

#include <vector>

#include "game/UI/Components/Freshness.h"

// What a live event has for the player on the HUD, besides its goals.
namespace Tovra {

// An offer that runs, with its time left.
class EventOfferHUDIcon final : public BaseComponent {
 public:
  // It goes without one.
  void Show(const Engine::Ptr<EventOfferState>& offer);
  void OnClicked();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ptr<EventOfferState> _offer;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Label> _timerLabel;
};

class EventOfferHUDList final : public FreshComponent {
 public:
  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void Refresh();

  // Whoever starts the game finds his business first.
  double _showsFrom = 0;
  std::vector<Engine::Ref<EventOfferHUDIcon>> _icons;
};

// The free crate of a card event, which is claimed in its store.
class FreeEventCrateUIController final : public FreshComponent {
 public:
  void Clicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::SceneObject> _root;
};

}  // namespace Tovra
