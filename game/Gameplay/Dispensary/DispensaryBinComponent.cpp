/*
 * Shows how full one bin is by switching on its first children, and can give its jars another
 * picture or put them in drawing order.
 */
#include "game/Gameplay/Dispensary/DispensaryBinComponent.h"

#include <algorithm>

#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<DispensaryBinComponent> RegisteredDispensaryBinComponent;
const ComponentRegistration<CustomBottleContainer> RegisteredCustomBottleContainer;

void DispensaryBinComponent::ShowShare(float share) {
  const int jars = Object().ChildCount();
  // Half a share of 4 jars shows the first 2. Callers may pass shares outside 0 to 1, since they
  // are clamped here.
  const int shown = SafeConvert::ToInt(std::clamp(share, 0.0f, 1.0f) * static_cast<float>(jars));
  for (int index = 0; index < jars; index++) Object().Child(index).SetActive(index < shown);
}

void DispensaryBinComponent::SetProduct(const Sprite* product) {
  const auto jars = FindAllBelow<SpriteRenderer>(Object(), Among::All);
  for (std::size_t index = 0; index < jars.size(); index++) {
    // A jar's own picture is noted the first time its position is met, before it is replaced, so
    // later calls can't mistake a product for it. The pairing relies on the jars being found in
    // the same order each time.
    if (index == _ownSprites.size()) _ownSprites.push_back(jars[index]->sprite());
    jars[index]->SetSprite(product ? product : _ownSprites[index]);
  }
}

void DispensaryBinComponent::SortJars() {
  if (DisableChangeOrder) return;
  for (int index = 0; index < Object().ChildCount(); index++) {
    if (const auto jar = FindOn<SpriteRenderer>(Object().Child(index))) jar->sorting().SetOrder(-index);
  }
}

void DispensaryBinComponent::Fields(FieldList& f) {
  f("BinId", BinId);
  f("DisableChangeOrder", DisableChangeOrder);
}

}  // namespace Tovra
