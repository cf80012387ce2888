#include "game/UI/Popup/SideGigs/PopupPinataSideGig.h"

#include "engine/Scene/Registration.h"
#include "game/UI/Popup/SideGigs/PinataStage.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupPinataSideGig> RegisteredPopupPinataSideGig;

}  // namespace

void PopupPinataSideGig::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Stage", _stage);
}

}  // namespace Tovra
