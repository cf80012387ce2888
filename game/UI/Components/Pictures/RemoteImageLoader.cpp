/*
 * Puts the default sprite on an image, fetches the picture at Url in a routine and swaps it in on
 * arrival; a failed fetch leaves the default in place. Started and later calls of Refresh set this
 * going, while Step turns the object for as long as the routine runs.
 */
#include "game/UI/Components/Pictures/RemoteImageLoader.h"

#include "engine/Core/Clock.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Skins/AssetManager.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<RemoteImageLoader> RegisteredRemoteImageLoader;

Ref<RemoteImageLoader> RemoteImageLoader::AddToImage(const Ref<Image>& image, std::string url) {
  if (!image) return nullptr;
  if (const auto earlier = FindOn<RemoteImageLoader>(image->Object())) earlier->Destroy();
  RemoteImageLoader& loader = image->Object().Add<RemoteImageLoader>();
  loader.Url = std::move(url);
  loader.DefaultSprite = AssetManager::FindSprite("refresh-arrow-spin");
  loader.LoadingSpinSpeed = -20;
  return &loader;
}

void RemoteImageLoader::Refresh() {
  // Stopping the old routine first keeps an earlier address from putting its picture over the new
  // one.
  _loading.Stop();
  ImageComponent().SetSprite(DefaultSprite);
  if (!Url.empty()) _loading = StartRoutine(Load());
}

void RemoteImageLoader::Step() {
  // At -20 degrees a second, a frame of 0.05 seconds turns it by -1. Once loading has ended, each
  // step sets the rotation to 0.
  const float turn = IsLoading() ? LoadingSpinSpeed * Clock::Current().SmoothFrameSeconds() : 0;
  transform().SetRotation(turn != 0 ? transform().Rotation() + turn : 0);
}

void RemoteImageLoader::Fields(FieldList& f) {
  f("url", Url);
  f("defaultSprite", DefaultSprite);
  f("loadingSpinSpeed", LoadingSpinSpeed);
}

Routine<> RemoteImageLoader::Load() {
  const std::string address = Url;
  const WebPicture::Result result = co_await WebPicture::Fetch(address);
  if (!result.Picture) co_return;
  // The image gets a bare pointer, so _picture has to own the sprite for as long as it is shown.
  _picture = result.Picture;
  ImageComponent().SetSprite(&_picture->sprite());
}

Image& RemoteImageLoader::ImageComponent() const { return *FindOn<Image>(Object()); }

}  // namespace Tovra
