#include "engine/Drawing/ScreenCanvas.h"

#include "engine/Drawing/View.h"
#include "engine/Graphics/DrawList.h"
#include "engine/Scene/Registration.h"

namespace Engine {

const ComponentRegistration<ScreenCanvas> RegisteredScreenCanvas;

void ScreenCanvas::Fit() {
  const Vector2 view = View::Size();
  transform().SetSize({view.X, std::min(view.Y, ReferenceHeight)});
  transform().SetWorldPosition(View::Center());
}

}  // namespace Engine
