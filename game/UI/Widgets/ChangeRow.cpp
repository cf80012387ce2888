/*
 * Writes a figure and its next value into a row, with an arrow between them only if the two
 * differ.
 */
#include "game/UI/Widgets/ChangeRow.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ChangeRow> RegisteredChangeRow;

}  // namespace

void ChangeRow::Show(const Texts& texts) {
  // From "5" to "6" shows both and the arrow; "5" and "5", or no next figure, shows the first
  // alone.
  const bool changes = !texts.Next.empty() && texts.Next != texts.Now;
  _now->SetText(texts.Now);
  _next->SetText(changes ? texts.Next : "");
  _arrow->SetActive(changes);
  // An empty text leaves the label untouched, so one from an earlier call stays.
  if (!texts.Meaning.empty()) _meaning->SetText(texts.Meaning);
  if (!texts.Caption.empty()) _caption->SetText(texts.Caption);
}

void ChangeRow::SetIcon(const Engine::Sprite* icon) { _icon->SetSprite(icon); }

void ChangeRow::Fields(Engine::FieldList& f) {
  f("Caption", _caption);
  f("Now", _now);
  f("Next", _next);
  f("Arrow", _arrow);
  f("Meaning", _meaning);
  f("Icon", _icon);
}

}  // namespace Tovra
