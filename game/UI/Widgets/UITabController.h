#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/Event.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

class TransformToggle;

// One tab of a UITabController.
class UITabButton final : public BaseComponent {
 public:
  enum class States { Active, Inactive };

  void Refresh();
  void OnClick();

  void Fields(Engine::FieldList& f);

  // Also the name of its page.
  std::string TabId;
  States CurrentState = States::Active;

 private:
  Engine::Ref<Engine::Image> _tabImage;
  Engine::Ref<Engine::Label> _label;
  std::vector<Engine::Ref<Engine::SceneObject>> _showWhenActive;
  std::vector<Engine::Ref<Engine::SceneObject>> _showWhenInactive;
};

// Has one of the tabs below it selected, and shows that tab's page.
class UITabController final : public BaseComponent {
 public:
  const std::string& SelectedTab() const { return _selectedTab; }

  // Unless it is forced, the tab that is selected already changes no page and raises no event.
  void SelectTab(std::string_view tabId, bool forceRefresh = false);

  void Fields(Engine::FieldList& f);

  Engine::Event<const std::string&> OnTabChanged;

 private:
  Engine::Ref<TransformToggle> _tabContentToggle;
  std::string _selectedTab;
};

}  // namespace Tovra
