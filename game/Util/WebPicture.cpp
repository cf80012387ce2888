/*
 * Fetches a PNG file, decodes it once as a trial, and only then makes a texture and a sprite of
 * it. What is kept is the packed file, not its pixels: the texture gets a callback that decodes
 * the file anew. A failure at any of these stages ends as text in the result's Reason, with
 * Picture left null.
 */
#include "game/Util/WebPicture.h"

#include <algorithm>
#include <utility>

#include "engine/Graphics/PngReader.h"
#include "engine/Network/Network.h"
#include "engine/Routines/Workers.h"
#include "game/Util/WebAddress.h"

namespace Tovra {
namespace {

using namespace Engine;

struct Finding {
  PixelSize Size;
  // Empty for a whole picture.
  std::string Fault;
};

Finding Examine(const std::string& file) {
  try {
    PngReader reader(file);
    // Looked at before the rows are read, since a small file can claim a huge size. A side of 2048
    // passes, 2049 does not.
    if (std::max(reader.Size().Width, reader.Size().Height) > WebPicture::LongestSide)
      return {.Fault = "the picture is too large"};
    // The pixels are thrown away. Broken data has to fail here, where it is caught, and not later
    // in Decode, which catches nothing.
    reader.Read(reader.Size().Height);
    return {.Size = reader.Size()};
  } catch (const std::exception& failure) {
    return {.Fault = failure.what()};
  }
}

Picture Decode(const std::string& file) {
  PngReader reader(file);
  return reader.Read(reader.Size().Height);
}

}  // namespace

Routine<WebPicture::Result> WebPicture::Fetch(std::string address) {
  Result result;
  if (!IsWebAddress(address)) {
    result.Reason = "it is no web address";
    co_return result;
  }
  const HttpRequest request{.Url = std::move(address), .MostBytes = MostBytes};
  const HttpResponse response = co_await Network::Fetch(request);
  if (!response.IsOk()) {
    result.Reason = response.Reason.empty() ? "status " + std::to_string(response.Status) : response.Reason;
    co_return result;
  }
  // The job gets its own copy of the file, as the body is needed again afterwards for the picture.
  Job examining([file = response.Body] { return Examine(file); });
  const Finding finding = co_await examining.Result();
  result.Reason = finding.Fault;
  if (finding.Fault.empty()) result.Picture = std::make_shared<const WebPicture>(response.Body, finding.Size);
  co_return result;
}

// The graphics card may ask for it again.
WebPicture::WebPicture(std::string file, PixelSize size)
    : _page(size, [file = std::move(file)] { return Decode(file); }) {
  // The sprite points at the page inside this very object, so a copied or moved picture would
  // still point into the old one. Fetch therefore builds it in place.
  _sprite = {.Page = &_page,
             .Coordinates = _page.Coordinates({}, size),
             .Size = {static_cast<float>(size.Width), static_cast<float>(size.Height)}};
}

}  // namespace Tovra
