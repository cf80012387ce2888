/*
 * Registers a minimal list and its item as components, and fills each item from one of the texts
 * last given to Show.
 */
#include "tests/support/TextList.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TextItem> RegisteredTextItem;
const Engine::ComponentRegistration<TextList> RegisteredTextList;

}  // namespace

void TextItem::Fields(Engine::FieldList& f) { f("Label", Label, Engine::FieldOption::MayBeAbsent); }

void TextList::Show(std::vector<std::string> texts) {
  _texts = std::move(texts);
  Refresh();
}

void TextList::RefreshDisplayItem(TextItem& item, const std::string& text) {
  item.Value = text;
  // The label is optional; Value holds the text either way.
  if (item.Label) item.Label->SetText(text);
}

}  // namespace Tovra
