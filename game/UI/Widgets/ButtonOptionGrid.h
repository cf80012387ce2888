#pragma once

#include <string>

#include "engine/Core/Event.h"
#include "game/UI/Widgets/UIListController.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// One choice of a ButtonOptionGrid.
class GenericGridButton final : public BaseComponent {
 public:
  void Refresh();
  void Clicked();

  void Started() override { Refresh(); }
  void Fields(Engine::FieldList& f);

  std::string Value;

 private:
  Engine::Ref<Engine::Label> _label;
};

// A button for each of some texts, which tells the one that was chosen.
class ButtonOptionGrid final : public UIListController<GenericGridButton, std::string> {
 public:
  void SetOptions(std::vector<std::string> options);
  void SetCellSize(int x, int y);

  Engine::Event<const std::string&> OnItemClicked;

 private:
  std::vector<std::string> GetDataItems() override { return _options; }
  void RefreshDisplayItem(GenericGridButton& button, const std::string& option) override;

  std::vector<std::string> _options;
};

}  // namespace Tovra
