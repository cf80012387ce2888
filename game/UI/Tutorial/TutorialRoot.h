#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Core/Singleton.h"
#include "game/Core/TutorialGates.h"

namespace Tovra {

class BaseTutorialManager;

// Stands above all tutorials and knows whether one is being shown. One that is made while the game runs, or
// that shows no steps, counts for as long as it holds the lock.
class TutorialRoot final : public Singleton<TutorialRoot>, public TutorialGates::Lessons {
 public:
  // That recurs for ever and so holds up nobody.
  static constexpr std::string_view Reminder = "HUD Alert Reminder";

  bool IsAnyTutorialActive() const override;
  static bool IsTutorialActive(const Engine::Component& tutorial);
  // By the names of their objects.
  void SetTutorialActive(const Engine::Component& tutorial);
  void SetTutorialFinished(const Engine::Component& tutorial);

  void Created() override;
  void Fields(Engine::FieldList& f);

  // Further places whose tutorials count like those below it.
  std::vector<Engine::Ref<Engine::SceneObject>> AdditionalRoots;

 private:
  std::vector<Engine::Ref<BaseTutorialManager>> _allTutorials;
  std::vector<std::string> _globalActiveTutorials;
};

}  // namespace Tovra
