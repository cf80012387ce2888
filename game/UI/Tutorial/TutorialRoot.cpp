/*
 * Tells whether a tutorial is on, from two sources: the names that hold the lock and the managers
 * found at creation. A name on the lock counts whatever its manager shows, while the managers are
 * asked in turn whether they show something. Creation also registers the object as the Lessons
 * service.
 */
#include "game/UI/Tutorial/TutorialRoot.h"

#include <algorithm>
#include <iterator>

#include "engine/Scene/Registration.h"
#include "game/UI/Tutorial/BaseTutorialManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TutorialRoot> RegisteredTutorialRoot;

}  // namespace

bool TutorialRoot::IsAnyTutorialActive() const {
  if (!_globalActiveTutorials.empty()) return true;
  return std::ranges::any_of(_allTutorials, [](const auto& tutorial) {
    // A reference may have become empty since the search. The reminder is passed over here only:
    // its name on the lock would count.
    return tutorial && tutorial->IsShowing() && tutorial->Object().Name() != Reminder;
  });
}

bool TutorialRoot::IsTutorialActive(const Engine::Component& tutorial) {
  return Instance() && std::ranges::count(Instance()->_globalActiveTutorials, tutorial.Object().Name()) > 0;
}

void TutorialRoot::SetTutorialActive(const Engine::Component& tutorial) {
  // Tutorials whose objects share a name share one entry, which the first to finish removes.
  if (!IsTutorialActive(tutorial)) _globalActiveTutorials.push_back(tutorial.Object().Name());
}

void TutorialRoot::SetTutorialFinished(const Engine::Component& tutorial) {
  std::erase(_globalActiveTutorials, tutorial.Object().Name());
}

void TutorialRoot::Created() {
  _allTutorials = Engine::FindAllBelow<BaseTutorialManager>(Object(), Engine::Among::All);
  for (const auto& root : AdditionalRoots) {
    std::ranges::copy(Engine::FindAllBelow<BaseTutorialManager>(*root, Engine::Among::All),
                      std::back_inserter(_allTutorials));
  }
  Service<TutorialGates::Lessons>::Register({*this, *this});
}

void TutorialRoot::Fields(Engine::FieldList& f) { f("additionalRoots", AdditionalRoots); }

}  // namespace Tovra
