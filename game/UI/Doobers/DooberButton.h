#pragma once

#include "engine/Routines/RunningRoutine.h"
#include "game/UI/Components/Freshness.h"

namespace Tovra {

// A button of the HUD to which icons fly. Where a screen covers it, it comes up for them and goes again, and
// takes no touches meanwhile.
class DooberButton : public FreshComponent {
 public:
  bool IsVisible() const;
  // Does nothing while it is visible anyway.
  void ShowForDoober();

  // A derived class calls these two.
  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  virtual bool MayShow() const { return true; }

  Engine::Routine<> ShowForAWhile();
  void StopShowForDoober();

  // One that is part of a screen needs none.
  Engine::Ref<Engine::Canvas> _buttonRoot;
  Engine::RoutineHandle _showing;
  double _hidingTime = 0;
};

}  // namespace Tovra
