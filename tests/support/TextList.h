#pragma once

#include <string>
#include <vector>

#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

class TextItem final : public BaseComponent {
 public:
  void Fields(Engine::FieldList& f);

  std::string Value;
  Engine::Ref<Engine::Label> Label;
};

// The plainest list of the game's kind: an item for each of some texts.
class TextList final : public UIListController<TextItem, std::string> {
 public:
  void Show(std::vector<std::string> texts);

 private:
  std::vector<std::string> GetDataItems() override { return _texts; }
  void RefreshDisplayItem(TextItem& item, const std::string& text) override;

  std::vector<std::string> _texts;
};

}  // namespace Tovra
