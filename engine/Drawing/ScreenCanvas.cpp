/*
 * Lays the canvas over the view when enabled and again in each late step, following the camera.
 */
#include "engine/Drawing/ScreenCanvas.h"

#include "engine/Drawing/View.h"
#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<ScreenCanvas> RegisteredScreenCanvas;

void ScreenCanvas::Fit() {
  transform().SetSize(View::Size());
  transform().SetWorldPosition(View::Center());
}

}  // namespace Engine
