#include "game/UI/Popup/SideGigs/PopupPinataTravel.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/Language.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupPinataTravel> RegisteredPopupPinataTravel;

}  // namespace

void PopupPinataTravel::Open(const ScreenRequest& request) {
  _text->SetText(Strings::Format(Language::Lookup("traveling-to", "Traveling to {0}..."), {request.Text}));
  Show();
}

void PopupPinataTravel::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("text", _text);
}

}  // namespace Tovra
