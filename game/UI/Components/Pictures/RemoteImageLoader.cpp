#include "game/UI/Components/Pictures/RemoteImageLoader.h"

#include "engine/Core/Clock.h"
#include "engine/Graphics/PictureTexture.h"
#include "engine/Graphics/PngReader.h"
#include "engine/Interface/Image.h"
#include "engine/Network/Network.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<RemoteImageLoader> RegisteredRemoteImageLoader;

static Picture DecodePng(const std::string& file) {
  PngReader reader(file);
  return reader.Read(reader.Size().Height);
}

RemoteImageLoader::RemoteImageLoader() = default;
RemoteImageLoader::~RemoteImageLoader() = default;

void RemoteImageLoader::Refresh() {
  _loading.Stop();
  ImageComponent().SetSprite(DefaultSprite);
  if (!Url.empty()) _loading = StartRoutine(Load());
}

void RemoteImageLoader::Step() {
  const float turn = IsLoading() ? LoadingSpinSpeed * Clock::Current().SmoothFrameSeconds() : 0;
  transform().SetRotation(turn != 0 ? transform().Rotation() + turn : 0);
}

void RemoteImageLoader::Fields(FieldList& f) {
  f("url", Url);
  f("defaultSprite", DefaultSprite);
  f("loadingSpinSpeed", LoadingSpinSpeed);
}

Routine<> RemoteImageLoader::Load() {
  const HttpRequest request{.Url = Url};
  const HttpResponse response = co_await Network::Fetch(request);
  if (!response.IsOk() || response.Body.empty()) co_return;
  // One that is no picture ends the routine here.
  const PixelSize size = DecodePng(response.Body).Size();
  ImageComponent().SetSprite(DefaultSprite);
  // The graphics card may ask for it again.
  _page = std::make_unique<PictureTexture>(size, [file = response.Body] { return DecodePng(file); });
  _sprite = {.Page = _page.get(),
             .Coordinates = _page->Coordinates({}, size),
             .Size = {static_cast<float>(size.Width), static_cast<float>(size.Height)}};
  ImageComponent().SetSprite(&_sprite);
}

Image& RemoteImageLoader::ImageComponent() const { return *FindOn<Image>(Object()); }

}  // namespace Tovra
