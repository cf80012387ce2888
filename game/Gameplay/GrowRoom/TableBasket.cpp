/*
 * Draws a heap whose pictures appear in order as the fill rises. Each picture remembers its bud
 * apart from what is drawn, so buds can change while hidden. The setters for fill and buds end in
 * Refresh, which applies both.
 */
#include "game/Gameplay/GrowRoom/TableBasket.h"

#include "engine/Core/Random.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Gameplay/GrowRoom/TrackedStrainValues.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<TableBasket> RegisteredTableBasket;

void TableBasket::SetFill(float fill) {
  // Anything not above 0, even a NaN, counts as empty.
  fill = fill > 0 ? std::min(fill, 1.0f) : 0;
  if (std::exchange(_fill, fill) != fill) Refresh();
}

void TableBasket::SetBudSprite(const Sprite* bud) {
  for (Picture& picture : Pictures()) picture.Bud = bud;
  Refresh();
}

void TableBasket::MixIn(const Sprite* bud) {
  if (_fill == 0) return SetBudSprite(bud);
  for (Picture& picture : Pictures()) {
    if (Random::Range(0, 2) == 0) picture.Bud = bud;
  }
  Refresh();
}

void TableBasket::Mix(const TrackedStrainValues& load) {
  load.DealPictures(static_cast<int>(Pictures().size()), [this](int index, const Sprite* bud) {
    // The call to Pictures above has already filled the list.
    Picture& picture = _pictures[index];
    picture.Bud = bud;
    picture.Renderer->transform().SetRotation(Random::Range(0.0f, 360.0f));
  });
  Refresh();
}

void TableBasket::SetBudScale(float factor) {
  // Starts from the original scale, so repeated calls do not pile up: 0.5 with factor 2 stays at
  // 1.
  for (const Picture& picture : Pictures()) picture.Renderer->transform().SetScale(picture.Scale * factor);
}

void TableBasket::Fields(FieldList& f) { f("fill", _fill); }

std::vector<TableBasket::Picture>& TableBasket::Pictures() {
  if (!_pictures.empty()) return _pictures;
  for (const Ref<SpriteRenderer>& renderer : FindAllBelow<SpriteRenderer>(Object(), Among::All)) {
    // Collected before Refresh can blank a sprite, so the original bud is kept.
    _pictures.push_back({renderer, renderer->transform().Scale(), renderer->sprite()});
  }
  return _pictures;
}

// A picture without a sprite draws nothing, and unlike a hidden one leaves the draw order as it is.
void TableBasket::Refresh() {
  // Any fill above 0 shows at least one: of 20 pictures, 0.01 shows 1 and 0.5 shows 11. A full
  // heap gives 21, which simply shows all.
  const int shown = _fill > 0 ? static_cast<int>(_fill * static_cast<float>(Pictures().size())) + 1 : 0;
  int index = 0;
  for (const Picture& picture : Pictures())
    picture.Renderer->SetSprite(index++ < shown ? picture.Bud : nullptr);
}

}  // namespace Tovra
