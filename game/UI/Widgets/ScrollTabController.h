#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/Scene/Binding.h"
#include "engine/Tweens/Tween.h"
#include "game/Core/BaseComponent.h"

namespace Engine {
class ScrollView;
}

namespace Tovra {

class TransformToggle;

// A part of a long page that has a tab of its own.
class IScrollSection {
 public:
  virtual std::string_view Id() const = 0;

 protected:
  ~IScrollSection() = default;
};

// One tab of a ScrollTabController.
class ScrollTabButton final : public BaseComponent {
 public:
  enum class States { Selected, Unselected };

  void Initialize(std::string_view id);
  void ShowPip();
  void HidePip();
  void Refresh();
  // Calls the handler that its layout names with its id.
  void OnClick();

  void Fields(Engine::FieldList& f);

  std::string TabId;
  States CurrentState = States::Selected;

 private:
  Engine::Ref<Engine::SceneObject> _pip;
  Engine::Ref<TransformToggle> _labelToggle;
  Engine::Binding _clickAction;
};

// Selects the tab of whichever section has scrolled under its detector, and slides a highlight to that tab.
class ScrollTabController final : public BaseComponent {
 public:
  std::optional<std::string_view> DetectVisibleSection() const;

  void SelectTab(std::string_view tabId, bool instant);

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void OnScrollChanged();
  void Highlight(const ScrollTabButton& tab, bool instant);

  Engine::Ref<Engine::SceneObject> _contentDetector;
  Engine::Ref<Engine::ScrollView> _scrollRect;
  Engine::Ref<Engine::SceneObject> _selectImage;
  Engine::Ref<ScrollTabButton> _selected;
  Engine::Tween _slide;
};

}  // namespace Tovra
