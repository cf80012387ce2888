#include "engine/Graphics/AtlasPage.h"

#include <GLES2/gl2.h>

#include <stdexcept>

#include "engine/Core/Guarded.h"
#include "engine/Graphics/PngReader.h"
#include "engine/Graphics/StandInPicture.h"
#include "engine/Routines/Workers.h"

namespace Engine {
namespace {

// What a modest phone uploads within a frame.
constexpr int BytesPerBand = 4 << 20;
// What is still in the processor's cache when the card takes it.
constexpr int BytesAtOnce = 256 << 10;

std::shared_ptr<PngReader> OpenPage(const Resources& resources, const std::string& file, PixelSize size) {
  auto reader = std::make_shared<PngReader>(resources.Read(file));
  if (reader->Size() != size) throw std::runtime_error("the picture is not of the size that its index gives");
  return reader;
}

const Picture& ReadRows(PngReader& reader, int bytes) {
  // A page 2048 pixels wide takes 8192 bytes a row, so a band of 4 MiB has 512 rows. The least of
  // one row keeps very wide pages moving on.
  const int bytesPerRow = reader.Size().Width * static_cast<int>(sizeof(ColorBytes));
  return reader.Read(std::max(bytes / bytesPerRow, 1));
}

// Plain rectangles must not suffer from a page that is missing.
Picture StandInPage(PixelSize size, std::optional<PixelPoint> white) {
  Picture picture = StandInPicture(size);
  if (!white) return picture;
  // The neighbours turn white too, so that filtering at the pixel's edge mixes in no other colour.
  for (int y = std::max(white->Y - 1, 0); y < std::min(white->Y + 2, size.Height); y++) {
    for (int x = std::max(white->X - 1, 0); x < std::min(white->X + 2, size.Width); x++) {
      picture.At(x, y) = {255, 255, 255, 255};
    }
  }
  return picture;
}

}  // namespace

struct AtlasPage::Band {
  std::shared_ptr<PngReader> Reader;
  // The reader's; none after a failure.
  const Picture* Rows = nullptr;
};

AtlasPage::AtlasPage(Resources resources, std::string file, PixelSize size)
    : Texture(size), _resources(std::move(resources)), _file(std::move(file)) {}

AtlasPage::~AtlasPage() = default;

void AtlasPage::Load() {
  if (IsReady() || _isLoading) return;
  _isLoading = true;
  _lifetime = std::make_unique<Lifetime>();
  LoadBand(nullptr);
}

void AtlasPage::FreeIfUnseen() {
  if (!_comesLate || !IsReady() || !IsUnseen()) return;
  // A worker may still be decoding if a draw completed the page early; its band must not reach the
  // freed page.
  _lifetime.reset();
  _isLoading = false;
  _rowsOnCard = 0;
  LeaveCard();
}

void AtlasPage::Upload() {
  if (_nextRows) {
    UploadRows(*std::exchange(_nextRows, nullptr));
    // Until the last band is there, a draw has to come back here.
    if (!IsReady()) MarkChanged();
    return;
  }
  // No rows were handed over, so the file is read from the top and bands already there are written
  // again.
  _rowsOnCard = 0;
  if (_file.empty()) return UploadStandIn();
  const bool isWhole = Guarded(_file, [this] {
    const auto reader = OpenPage(_resources, _file, Size());
    while (reader->RowsLeft() > 0) UploadRows(ReadRows(*reader, BytesAtOnce));
  });
  if (!isWhole) UploadStandIn();
}

void AtlasPage::UploadRows(const Picture& rows) {
  const auto [width, height] = rows.Size();
  if (_rowsOnCard == 0) {
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, Size().Width, Size().Height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 nullptr);
  }
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, _rowsOnCard, width, height, GL_RGBA, GL_UNSIGNED_BYTE,
                  rows.Pixels().data());
  _rowsOnCard += height;
}

void AtlasPage::UploadStandIn() {
  _rowsOnCard = 0;
  UploadRows(StandInPage(Size(), WhitePixel()));
}

void AtlasPage::LoadBand(std::shared_ptr<PngReader> reader) {
  // The work gets copies, because the page may change or be gone while the worker runs.
  Workers::Run(
      *_lifetime,
      [reader = std::move(reader), resources = _resources, file = _file, size = Size()] {
        Band band{reader};
        if (file.empty()) return band;
        Guarded(file, [&] {
          if (!band.Reader) band.Reader = OpenPage(resources, file, size);
          band.Rows = &ReadRows(*band.Reader, BytesPerBand);
        });
        return band;
      },
      [this](const Band& band) { Take(band); });
}

void AtlasPage::Take(const Band& band) {
  // It may have been drawn meanwhile.
  if (IsReady()) return;
  _nextRows = band.Rows;
  if (!band.Rows) _file.clear();
  Bind();
  // Only after the upload, since the next read goes to the same reader that owns these rows.
  if (!IsReady()) LoadBand(band.Reader);
}

}  // namespace Engine
