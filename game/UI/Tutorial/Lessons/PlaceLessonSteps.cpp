/*
 * Steps for the lessons about a second town and a new country, which mostly watch the game state
 * until what they wait for has come about. The first starts loading the town's bundle ahead of
 * time, and the second counts the seconds since the town was unlocked. The country steps wait for
 * Canada, first unlocked with its map on top, then as the current country.
 */
#include "engine/Core/Clock.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Setting/CountryIds.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Tutorial/Lessons/LessonStep.h"

namespace Tovra {
namespace {

constexpr std::string_view SecondTown = "2";

// The journey will be short.
struct LocationUnlockedTutorialStep1 final : LessonStep {
  void OnStepStart() override {
    LessonStep::OnStepStart();
    if (const auto skins = LocationSkinManager::Instance())
      skins->PreloadLocationBundle(SecondTown, [](bool) {});
  }
};

// The town opens, which takes a moment to be seen.
struct LocationUnlockedTutorialStep2 final : LessonStep {
  // Once the count has begun the step stays due, even if the lesson stops being needed because the
  // town is now open.
  bool IsDue() const override { return LessonStep::IsDue() || _secondsOpen > 0; }
  void Step() override {
    const auto& town = gameState()->FindLocationState(SecondTown);
    // Added before the base step runs, so whatever that asks of IsDue and HasEnded already
    // includes this frame.
    if (town && town->IsUnlocked) _secondsOpen += Engine::Clock::Current().FrameSeconds();
    LessonStep::Step();
  }
  bool HasEnded() const override {
    constexpr double SecondsToOpen = 2;
    return _secondsOpen > SecondsToOpen;
  }

 private:
  double _secondsOpen = 0;
};

// The flight ends at the new country's map.
struct CountryUnlockTutorialStep3 final : LessonStep {
  bool HasEnded() const override {
    // The unlocking alone does not end it: the map must also lie on top.
    const auto country = CountryManager::FindCountryState(CountryIds::Canada);
    return country && country->IsUnlocked && IsOnTop("SingleCountryMapPopup");
  }
};

struct CountryUnlockTutorialStep5 final : LessonStep {
  bool HasEnded() const override { return gameState()->CurrentCountryId() == CountryIds::Canada; }
};

const Engine::ComponentRegistrations<LocationUnlockedTutorialStep1, LocationUnlockedTutorialStep2,
                                     CountryUnlockTutorialStep3, CountryUnlockTutorialStep5>
    RegisteredPlaceLessonSteps;

}  // namespace
}  // namespace Tovra
