/*
 * Sets up a small business in a fresh game state and puts the HUD over it. The state becomes the
 * shared one before anything is written, and is complete before the layout is made, so that the
 * first frames already show it.
 */
#include "bench/samples/HudStage.h"

#include "engine/Layouts/Layouts.h"
#include "game/Core/RateMarks.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"

using namespace Engine;
using namespace Tovra;

namespace Bench {

HudStage::HudStage(HeadlessPlatform& platform) : State(MakePtr<GameState>()), Rules(platform) {
  GameStateManager::SetState(State);
  State->LoadDefaults();
  State->SetCurrentLocationId(FirstLocationId);
  State->CurrentCountryState()->SetCash(48.6e6);
  // Gems are added rather than set, so the difference to the defaults is what brings them to 1250.
  State->AddGems(1250 - State->Gems(), false, "sample");
  State->SetTokins(386);

  GrowLocationState& location = *State->CurrentLocationState();
  location.IsUnlocked = true;
  location.PrestigeCount = 1;
  location.CreateBuiltPlotGroups();
  PlotState& plot = *location.FindOrCreatePlot(1);
  plot.Level = 40;
  plot.SetStrainKey("Strain1");
  RateMarks::LocationChanged(location.LocationId);

  Layouts::Instantiate("Hud/Hud", World::Current().Root());
  Rules.RunFrames(2);
}

// Takes the state out of shared use before the members go.
HudStage::~HudStage() { GameStateManager::SetState(nullptr); }

}  // namespace Bench
