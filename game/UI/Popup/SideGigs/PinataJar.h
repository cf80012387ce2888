#pragma once

#include <string>
#include <vector>

#include "engine/Math/Vector2.h"
#include "game/Core/BaseComponent.h"
#include "game/Managers/SideGigs/Pinata/IPinataSideGigController.h"

namespace Tovra {

// The team's jar: how full it is, at which height each reward opens, and what the next and the last one are.
class PinataJar final : public BaseComponent {
 public:
  // What flies is not in it yet.
  void Show(const IPinataSideGigController& gig, int candyInTheAir);
  // In the world: where sweets fly.
  Engine::Vector2 Mouth() const;

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  // What one reward looks like beside the glass.
  struct Medal {
    void Fields(Engine::FieldList& f);

    Engine::Ref<Engine::SceneObject> Root;
    Engine::Ref<Engine::Image> Icon;
    Engine::Ref<Engine::Label> Candy;
  };

  float HeightOf(int candy) const;
  void PlaceNext();
  void ShowRewards(const IPinataSideGigController& gig);
  static void ShowMedal(const Medal& medal, const IPinataSideGigController::Reward& reward, float height);

  // The last reward's candy, at which it is full.
  int _full = 1;
  // What the rewards were drawn for, since they change seldom.
  int _shownOpen = -1;
  int _shownClaimed = -1;
  std::string _shownGig;

  Engine::Ref<Engine::Image> _sweets, _counterIcon;
  Engine::Ref<Engine::Label> _candyLabel;
  std::vector<Engine::Ref<Engine::Image>> _marks;
  Medal _next, _last;
};

}  // namespace Tovra
