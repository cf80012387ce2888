#pragma once

#include <string_view>

#include "game/Input/TouchableObject.h"

namespace Tovra {

// The dog beside his basket. He greets a VIP and keeps his gems, wags, sits down and falls asleep after a
// while. For everybody else he sleeps until he is tapped, and has an offer for whoever taps him after his
// bark.
class VipDogController final : public TouchableObject {
 public:
  void Show();
  void Hide();

  void Tapped(const Engine::Touch& touch) override;
  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

 private:
  void Bark();
  std::string_view Mood() const;

  Engine::Ref<Engine::Animator> _figure;
  Engine::Ref<Engine::SceneObject> _crown;
  // While gems wait.
  Engine::Ref<Engine::SceneObject> _bubble;

  std::string_view _mood;
  float _secondsAlone = 0;
};

}  // namespace Tovra
