#include "game/Managers/LiveOps/NewsManager.h"

#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/DefaultSettings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<NewsManager> RegisteredNewsManager;

}  // namespace

bool NewsManager::HasNews() { return !NewsUrl().empty() && defaultSettings().HideNews < 1; }

void NewsManager::ShowNews() { Engine::Platform::Current().device().OpenWebAddress(NewsUrl()); }

std::string NewsManager::NewsUrl() { return defaultSettings().NewsUrl; }

}  // namespace Tovra
