/*
 * Draws two still pictures of the game's figures, each in an application that lives for one call.
 * Layouts are placed on a sheet whose y goes down in negative numbers, then one frame is run and
 * captured. The sheet shows managers, avatars and randomly dressed figures; the film shows a clip
 * per row, with the figure posed by scrubbing instead of letting time pass. Fixed seeds keep the
 * outfits the same from run to run.
 */
#include "tools/lab/FigureSheets.h"

#include <filesystem>

#include "engine/Clips/Animator.h"
#include "engine/Core/Random.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Graphics/Picture.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Interface/Label.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Boot/Game.h"
#include "game/Gameplay/Figures/Gait.h"
#include "game/Skins/Outfit.h"

namespace Tools::Lab {

using namespace Engine;

namespace {

// Its origin is the upper left corner.
SceneObject& MakeSheet() {
  return *FindNamed(Layouts::Instantiate("Lab/FigureSheet", World::Current().Root()), "Sheet");
}

SceneObject& Place(std::string_view layout, SceneObject& sheet, Vector2 position) {
  SceneObject& object = Layouts::Instantiate(layout, sheet);
  object.transform().SetPosition(position);
  return object;
}

void PlacePortrait(const Sprite* sprite, SceneObject& sheet, Vector2 position, float scale) {
  SceneObject& object = sheet.AddChild("Portrait");
  object.Add<SpriteRenderer>().SetSprite(sprite);
  object.transform().SetPosition(position);
  object.transform().SetScale({scale, scale});
}

// Layout must carry an Outfit and an Animator that knows State, as PlaceFrame takes both for
// granted.
struct Strip {
  const char* Caption;
  const char* Layout;
  const char* State;
};

constexpr Strip Strips[] = {{"Idle", "Figures/Customer", "Idle"},
                            {"Walk", "Figures/Managers/Outfit-Manager05", "Walk"},
                            {"Carry", "Lab/LoadedSweeper", "Walk"},
                            {"Trim", "Figures/Trimmer", "Trim"},
                            {"Scoop", "Lab/LoadedSweeper", "Scoop"},
                            {"Toss", "Lab/LoadedSweeper", "Toss"},
                            {"Hire", "Figures/Worker", "Hire"},
                            {"Leave", "Figures/Worker", "Leave"},
                            {"Celebrate", "Figures/Managers/Outfit-Manager26", "Celebrate"}};

void PlaceFrame(const Strip& strip, int seed, float share, SceneObject& sheet, Vector2 position) {
  SceneObject& ground = *FindNamed(Place("Lab/Ground", sheet, position), "Marks");
  SceneObject& figure = Place(strip.Layout, sheet, position);
  // The same look in every frame of the strip.
  Tovra::Outfit& outfit = *FindOn<Tovra::Outfit>(figure);
  Random::Seed(seed);
  outfit.Randomize();
  // Otherwise the first frame would draw another outfit over the seeded one.
  outfit.randomizeOnStart = false;

  Animator& animator = *FindOn<Animator>(figure);
  animator.Play(strip.State);
  animator.Scrub(share);
  // The figure walks on the spot, so the ground goes back by the way it would have covered. The
  // time is read after the scrub, and the strip Carry gets this too, since its state is Walk.
  if (animator.CurrentState() == "Walk")
    ground.transform().SetPosition({-Tovra::Gait::ClipWalkSpeed * animator.Time(), 0});
}

}  // namespace

Picture DrawFigureSheet(HeadlessPlatform& platform) {
  Application application(platform, {.SortingLayers = Tovra::Game::EngineSettings().SortingLayers});
  Random::Seed(1);
  SceneObject& sheet = MakeSheet();

  constexpr int ManagersInARow = 10;
  for (int index = 0;
       const std::filesystem::path file : application.resources().List("layouts/Figures/Managers")) {
    // Manager 12 is in column 2 of row 1, at 430 and -304; the figure stands 90 to the right and
    // the portrait 50 higher.
    const Vector2 next{50.0f + 190 * (index % ManagersInARow), -150.0f - 154 * (index / ManagersInARow)};
    SceneObject& manager = Place("Figures/Managers/" + file.stem().string(), sheet, next + Vector2{90, 0});
    PlacePortrait(FindOn<Tovra::Outfit>(manager)->ManualAssignment.Head, sheet, next + Vector2{0, 50}, 0.5f);
    index++;
  }
  for (int index = 0; const std::string& name : SpriteLibrary::Current().Names()) {
    // Skipped sprites do not raise the index, so the avatars leave no gaps in their rows of 5.
    if (!name.starts_with("avatar-")) continue;
    PlacePortrait(SpriteLibrary::Current().Find(name), sheet,
                  {1645.0f + 60 * (index % 5), -675.0f - 60 * (index / 5)}, 0.3f);
    index++;
  }
  for (int index = 0; index < 17; index++) {
    // Every third is a trimmer, from the first on: 6 of them and 11 workers.
    Place(index % 3 == 0 ? "Figures/Trimmer" : "Figures/Worker", sheet, {50.0f + 92 * index, -920});
  }
  for (int index = 0; index < 23; index++) Place("Figures/Customer", sheet, {50.0f + 82 * index, -1068});
  application.RunFrame();
  return application.Capture();
}

Picture DrawFigureFilm(HeadlessPlatform& platform) {
  constexpr int Frames = 16;
  constexpr Vector2 Cell{185, 196};
  constexpr float Scale = 0.6f;
  Application application(platform, {.SortingLayers = Tovra::Game::EngineSettings().SortingLayers});
  SceneObject& sheet = MakeSheet();
  sheet.transform().SetScale({Scale, Scale});
  for (int row = 1; const Strip& strip : Strips) {
    const float y = -Cell.Y * row;
    FindOn<Label>(Place("Kit/Caption", sheet, {110, y + 60}))->SetText(strip.Caption);
    for (int frame = 0; frame < Frames; frame++) {
      // The shares run from 0 to 15/16; 1 is left out, since in a clip that loops it shows the
      // first pose again. The row is also the seed, so each strip keeps one look.
      PlaceFrame(strip, row, static_cast<float>(frame) / Frames, sheet, {310 + Cell.X * frame, y});
    }
    row++;
  }
  application.RunFrame();
  return application.Capture();
}

}  // namespace Tools::Lab
