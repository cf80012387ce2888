#pragma once

#include <string>

#include "game/Core/Feature.h"
#include "game/UI/Components/Freshness.h"

// What can be tapped on the HUD.
namespace Tovra {

// Keeps the button of its object out of the way when the screen that it leads to does not exist.
class NeedsScreen final : public BaseComponent {
 public:
  void Started() override;
  void Fields(Engine::FieldList& f);

  std::string Screen;
  // For a button that also shows something: it stays, but cannot be pressed.
  bool StaysInView = false;
};

// Keeps the button of its object out of the way, so that its row or column closes up, until the feature that
// it leads to has opened.
class NeedsFeature final : public BaseComponent {
 public:
  void Started() override;
  void Fields(Engine::FieldList& f);

  Feature Name = Feature::LevelsAtATime;
  // At an event its place holds something else.
  bool StaysAtEvents = false;
  // It leads to cards, which some events have and others do without.
  bool FollowsCardsAtEvents = false;

 private:
  void Refresh();
};

// Opens the settings, and tells when support has answered the player.
class HUDSettingsButton final : public FreshComponent {
 public:
  void OnClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> SettingsBadgeRoot;
};

// The same from within other screens, which it closes.
class SettingsButtonController final : public BaseComponent {
 public:
  void ButtonClicked();

  void Fields(Engine::FieldList& f);
};

// Shows a badge while the next renovation is affordable.
class TopLocationInfo final : public BaseComponent {
 public:
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> BadgeRoot;
};

// Switches between buying one level and as many as the cash allows.
class ButtonGrowUpgradeOption final : public FreshComponent {
 public:
  void Refresh();
  void ToggleOption();

  void Started() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<UILabel> label;
};

}  // namespace Tovra
