/*
 * A speaking aid that registers itself as a service when it is created, so that callers reach it
 * through Instance() and need no reference to it.
 */
#pragma once

#include "game/Core/Service.h"
#include "game/Setting/Language.h"
#include "game/UI/Tutorial/Aids/TutorialAid.h"

namespace Tovra {

// Somebody who says something.
class TutorialCharacterMessage final : public TutorialAid {
 public:
  static Service<TutorialCharacterMessage> Instance() { return {}; }

  void Show(const Language::Text& text, float hideAfter = -1, bool hideIfPopupOpen = true);

  void Created() override { Service<TutorialCharacterMessage>::Register(*this); }
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _speechLabel;
};

}  // namespace Tovra
