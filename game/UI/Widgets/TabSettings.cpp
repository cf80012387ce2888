/*
 * Switches a tab's page on or off and scales its button to match; whether the tab is active is
 * read back from the page, not stored.
 */
#include "game/UI/Widgets/TabSettings.h"

#include "engine/Interface/Button.h"
#include "engine/Scene/Registration.h"

namespace Tovra {

bool TabSettings::Active() const { return Container->IsActiveInTree(); }

void TabSettings::SetActive(bool isActive) const {
  const float scale = isActive ? ActiveTabButtonScale : InactiveTabButtonScale;
  // Without DoScale the button keeps whatever scale it has.
  if (DoScale) Button->transform().SetScale({scale, scale});
  Container->SetActive(isActive);
}

void TabSettings::Fields(Engine::FieldList& f) {
  f("TabId", TabId);
  f("DoScale", DoScale);
  f("Button", Button);
  f("Container", Container);
}

}  // namespace Tovra
