/*
 * Offsets a layer from its start by a share of the camera's X, worked out afresh in each LateStep
 * so that no error adds up: at 0.25 and a camera at 400 it stands 100 further right.
 */
#include "game/Gameplay/OutdoorScene/ParallaxEffect.h"

#include "engine/Drawing/View.h"
#include "engine/Scene/Registration.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ParallaxEffect> RegisteredParallaxEffect;

}  // namespace

void ParallaxEffect::Started() {
  _startPosition = transform().Position().X;
  LateStep();
}

void ParallaxEffect::LateStep() {
  transform().SetPosition(
      {Engine::View::Center().X * parallaxSpeed + _startPosition, transform().Position().Y});
}

void ParallaxEffect::Fields(Engine::FieldList& f) { f("parallaxSpeed", parallaxSpeed); }

}  // namespace Tovra
