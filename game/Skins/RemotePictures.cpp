/*
 * Fetches pictures by name from the catalogue and hands them to whoever waits. Request answers at
 * once what is settled, and otherwise queues the callback and starts one Fetch per name. An entry
 * stays after its fetch has ended, so a failure is remembered and not tried again.
 */
#include "game/Skins/RemotePictures.h"

#include "engine/Routines/RunningRoutine.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Skins/AssetCatalogue.h"
#include "game/Skins/AssetManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<RemotePictures> RegisteredRemotePictures;

}  // namespace

void RemotePictures::Request(std::string_view name, Take take) {
  const Engine::Sprite* own = AssetManager::FindSprite(name);
  RemotePictures* self = Instance().Get();
  const bool mayAsk = self && !own && !name.empty() && self->_pictures.size() < MostPictures;
  const bool isRequested = IsRequested(name);
  // With 64 entries a new name gets null at once, while a name still being fetched can gain more
  // callbacks.
  if (own || (!isRequested && !mayAsk) || (isRequested && self->_pictures.find(name)->second.IsOver)) {
    if (take) take(own);
    return;
  }
  Picture& picture = self->_pictures[std::string(name)];
  if (take) picture.Waiting.push_back(std::move(take));
  if (!isRequested) self->StartRoutine(self->Fetch(std::string(name)));
}

bool RemotePictures::IsRequested(std::string_view name) {
  return Instance() && Instance()->_pictures.contains(name);
}

Engine::Routine<> RemotePictures::Fetch(std::string name) {
  auto loading = AssetCatalogue::Current().LoadSprite(name);
  const Engine::Sprite* sprite = co_await loading;
  // Looked up only after the wait, as other requests may have changed the map meanwhile.
  Picture& picture = _pictures.find(name)->second;
  picture.IsOver = true;
  // IsOver is set and the list moved out before the calls, so a callback may request the same name
  // again without changing the list being walked.
  const std::vector<Take> waiting = std::exchange(picture.Waiting, {});
  for (const Take& take : waiting) take(sprite);
  if (sprite) GameEvents::Trigger_PictureArrived();
}

}  // namespace Tovra
