#include "game/UI/Messages/OverlayMessageManager.h"

#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/UI/Components/Text/UILabel.h"
#include "game/UI/Messages/OverlayMessage.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<OverlayMessageManager> RegisteredOverlayMessageManager;

void OverlayMessageManager::Show(std::string_view message) {
  if (message.empty()) return;
  OverlayMessage& copy = Instantiate(*OverlayMessagePreset, Object());
  copy.Message->SetText(message);
  copy.Object().SetActive(true);
  SoundManager::Play("Alert-Popup");
}

void OverlayMessageManager::Started() {
  if (OverlayMessagePreset && OverlayMessagePreset->IsRunning())
    OverlayMessagePreset->Object().SetActive(false);
}

void OverlayMessageManager::Fields(FieldList& f) { f("overlayMessagePreset", OverlayMessagePreset); }

}  // namespace Tovra
