/*
 * Shows the developers' panels as tabs of one ImGui window and measures the frame's steps around
 * them. Attach hangs everything on an object that outlives the scenes. In each frame Step reads
 * the key, lets the panels work and builds the window; Draw only puts the finished picture on the
 * screen.
 */
#include "tools/panels/DeveloperPanels.h"

#include <imgui.h>

#include "engine/Core/Guarded.h"
#include "engine/Drawing/ScreenCanvas.h"
#include "engine/Drawing/View.h"
#include "engine/Platform/EditingKeys.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/World.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/PlayedGame.h"
#include "tools/panels/ProfilerCounter.h"

namespace Tools::Panels {
namespace {

using namespace Engine;

// In front of the boot screen.
constexpr int TopmostOrder = 30'000;
// Of the screen, which leaves the game's own rooms in sight.
constexpr float WindowWidth = 0.46f;
constexpr float Margin = 24;

// Before all others.
class PlayerLoopStart final : public Component {
 public:
  // The counterpart of the high StepOrder of DeveloperPanels: the steps of components ordered
  // between the two fall into the measured time.
  static constexpr int StepOrder = -30'000;

  void Step() override { Readings::BeginPlayerLoop(); }
};

// Panels may use the played game without asking whether it exists, so they are neither stepped nor
// drawn before this holds.
bool IsGameRunning() { return Tovra::PlayedGame::State() && !Tovra::PreloaderScene::Instance(); }

}  // namespace

DeveloperPanels& DeveloperPanels::Attach(std::vector<std::unique_ptr<Panel>> pages) {
  SceneObject& root = World::Current().Root().AddChild("Developer panels");
  root.SetSurvivesScenes(true);
  root.Add<ScreenCanvas>();
  root.Add<PlayerLoopStart>();
  auto& panels = root.Add<DeveloperPanels>();
  panels._panels = std::move(pages);
  panels.TakesTouches = true;
  panels.sorting().Set({SortingLayer::Named("Boot"), TopmostOrder});
  return panels;
}

bool DeveloperPanels::Contains(Vector2 point) const {
  // The window counts from its upper left corner downwards, the scene upwards. With the corner at
  // (0, 1080), the point (100, 1000) becomes (100, 80).
  return _isOpen && _screen.WantsTouchAt({point.X - Corner().X, Corner().Y - point.Y});
}

void DeveloperPanels::Draw(DrawList& list) { _screen.Draw(list, Corner()); }

void DeveloperPanels::Step() {
  if (Platform::Current().Typed().find(EditingKeys::Panels) != std::string_view::npos) _isOpen = !_isOpen;
  _screen.BeginFrame();
  const bool isWhole = Guarded("The developers' panels", [this] {
    if (IsGameRunning()) {
      // Also while the window is closed, since some panels have lasting work.
      for (const auto& panel : _panels) panel->Step();
    }
    if (_isOpen) DrawWindow();
  });
  if (isWhole) return _screen.EndFrame();
  // A failure may have left ImGui calls without their ends, so the frame is given up instead of
  // ended. Closing the window keeps the same failure from returning in every frame.
  _isOpen = false;
  _screen.StartAnew();
}

void DeveloperPanels::LateStep() { Readings::EndPlayerLoop(); }

Vector2 DeveloperPanels::Corner() const { return {Bounds().Min.X, Bounds().Max.Y}; }

void DeveloperPanels::DrawWindow() {
  const Vector2 screen = View::Size();
  // Only for the first time; afterwards the window stays where it was moved. On a width of 1000 it
  // begins at 516 and is 460 wide, which leaves the margin of 24.
  ImGui::SetNextWindowPos({screen.X * (1 - WindowWidth) - Margin, Margin}, ImGuiCond_FirstUseEver);
  ImGui::SetNextWindowSize({screen.X * WindowWidth, screen.Y - 2 * Margin}, ImGuiCond_FirstUseEver);
  if (ImGui::Begin("Tovra", &_isOpen) && !IsGameRunning()) {
    ImGui::TextUnformatted("The game is still loading.");
  } else if (ImGui::BeginTabBar("Panels", ImGuiTabBarFlags_FittingPolicyScroll)) {
    for (const auto& panel : _panels) {
      const bool isChosen = _chosen == panel->Title();
      if (!ImGui::BeginTabItem(panel->Title(), nullptr, isChosen ? ImGuiTabItemFlags_SetSelected : 0))
        continue;
      ImGui::BeginChild("Page");
      panel->Draw();
      ImGui::EndChild();
      ImGui::EndTabItem();
    }
    ImGui::EndTabBar();
  }
  // ImGui wants this after every Begin, whatever that returned, unlike the ends of tabs and tab
  // bars.
  ImGui::End();
  // Holds for one drawing only, or no other tab could be selected by hand. The view does not own
  // its text, which must live until then.
  _chosen = {};
}

}  // namespace Tools::Panels
