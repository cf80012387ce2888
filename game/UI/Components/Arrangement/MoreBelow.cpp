#include "game/UI/Components/Arrangement/MoreBelow.h"

#include "engine/Interface/ScrollView.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<MoreBelow> RegisteredMoreBelow;

// A little of a row says nothing of what it is.
constexpr float HiddenHeight = 60;

}  // namespace

void MoreBelow::LateStep() {
  const float end = _view->Content()->transform().WorldBounds().Min.Y;
  _sign->SetActive(end < _view->transform().WorldBounds().Min.Y - HiddenHeight);
}

void MoreBelow::Fields(Engine::FieldList& f) {
  f("view", _view);
  f("sign", _sign);
}

}  // namespace Tovra
