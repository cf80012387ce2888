/*
 * Fills the label with the text that the language lookup gives, then leaves appearing, the time
 * until it hides and the hiding behind popups to the base aid.
 */
#include "game/UI/Tutorial/Aids/TutorialCharacterMessage.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TutorialCharacterMessage> RegisteredTutorialCharacterMessage;

}  // namespace

void TutorialCharacterMessage::Show(const Language::Text& text, float hideAfter, bool hideIfPopupOpen) {
  _speechLabel->SetText(Language::Lookup(text));
  Appear({.HideAfter = hideAfter, .HidesForPopups = hideIfPopupOpen});
}

void TutorialCharacterMessage::Fields(Engine::FieldList& f) {
  TutorialAid::Fields(f);
  f("SpeechLabel", _speechLabel);
}

}  // namespace Tovra
