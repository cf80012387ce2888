#pragma once

#include <vector>

#include "engine/Math/Vector2.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/Store/PopupStoreTabs.h"

namespace Engine {
class ScrollView;
}

namespace Tovra {

class ScrollTabButton;
class ScrollTabController;
class StoreSectionController;

// A store: one long page to stroll along, and tabs that lead to its sections. A request's key is the name of
// one.
class StoreScreen : public Popup {
 public:
  void Open(const ScreenRequest& request) override;
  void ShowSection(PopupStoreTabs tab);
  // The player did not ask for it, but was led here from elsewhere.
  bool HasOpenedByItself() const { return _source == "autopopup"; }

  void Created() override;
  void OnBeforeShow() override;
  void OnHide() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

 protected:
  // Where it sells what another store has a section of its own for.
  virtual PopupStoreTabs SectionFor(PopupStoreTabs tab) const = 0;

 private:
  void TabClicked(const std::string& id);
  void MoveDetector(Engine::Vector2 position);
  void StayInSection();
  void GoTo(std::string_view id, float seconds);
  void ScrollTo(const StoreSectionController& section, float seconds);
  float PositionFor(const StoreSectionController& section) const;
  float ScrolledFor(float point) const;
  float HiddenWidth() const;

  std::string _source;
  Engine::Ref<Engine::ScrollView> _page;
  Engine::Ref<Engine::SceneObject> _detector;
  Engine::Ref<ScrollTabController> _tabBar;
  std::vector<Engine::Ref<ScrollTabButton>> _tabs;
  std::vector<Engine::Ref<StoreSectionController>> _sections;
};

}  // namespace Tovra
