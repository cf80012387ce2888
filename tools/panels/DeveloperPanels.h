#pragma once

#include <memory>
#include <stdexcept>
#include <string_view>
#include <vector>

#include "engine/Drawing/Drawable.h"
#include "engine/Input/Handlers.h"
#include "tools/panels/ImguiScreen.h"
#include "tools/panels/Panel.h"

namespace Tools::Panels {

// The window of those who tune the game, over everything else. A key opens and closes it.
class DeveloperPanels final : public Engine::Drawable,
                              public Engine::PressHandler,
                              public Engine::DragHandler,
                              public Engine::WheelHandler {
 public:
  // After all others, so that it shows them as they are and its end is that of the frame's steps.
  static constexpr int StepOrder = 30'000;

  // Once a running program, whose scenes may then come and go.
  static DeveloperPanels& Attach(std::vector<std::unique_ptr<Panel>> panels = MakePanels());

  const std::vector<std::unique_ptr<Panel>>& Panels() const { return _panels; }
  template <class T>
  T& Get() const {
    for (const auto& panel : _panels) {
      if (T* match = dynamic_cast<T*>(panel.get())) return *match;
    }
    throw std::logic_error("there is no such panel");
  }
  void SetOpen(bool isOpen) { _isOpen = isOpen; }
  void Choose(std::string_view title) { _chosen = title; }

  bool Contains(Engine::Vector2 point) const override;
  void Draw(Engine::DrawList& list) override;
  void Step() override;
  void LateStep() override;

  // The game behind never hears of touches to the window.
  void OnPointerDown(Engine::Pointer&) override {}
  void OnDrag(Engine::Pointer&) override {}
  void OnWheel(Engine::Pointer&) override {}

 private:
  Engine::Vector2 Corner() const;
  void DrawWindow();

  ImguiScreen _screen;
  std::vector<std::unique_ptr<Panel>> _panels;
  bool _isOpen = false;
  // To be brought to the front.
  std::string_view _chosen;
};

}  // namespace Tools::Panels
