#pragma once

#include <memory>
#include <string>

#include "engine/Core/Mortal.h"
#include "engine/Graphics/Picture.h"
#include "engine/Graphics/Texture.h"
#include "engine/Storage/Resources.h"

namespace Engine {

class PngReader;

// A page of an atlas. Its picture goes to the graphics card in bands of rows, which workers decode one after
// another, so that no frame waits for it and little of it lies in memory at once.
class AtlasPage final : public Texture {
 public:
  // A picture that is damaged or of another size is reported and gives way to the stand-in, as does one
  // without a file.
  AtlasPage(Resources resources, std::string file, PixelSize size);
  ~AtlasPage() override;

  // As its resources name it; empty for the stand-in.
  const std::string& File() const { return _file; }
  // Its picture as it lies there.
  std::string Encoded() const { return _resources.Read(_file); }
  bool IsReady() const override { return _rowsOnCard == Size().Height; }
  bool IsLoading() const { return _isLoading && !IsReady(); }

  void Load() override;
  // No frame waits for one that comes late, should it be loaded as late as that.
  bool ComesLate() const { return _comesLate; }
  void SetComesLate(bool comesLate) { _comesLate = comesLate; }
  // Frees one that comes late and that no frame has drawn for a while. The next to draw it fetches it again.
  void FreeIfUnseen();
  bool IsLeftOut() const override { return _comesLate && IsLoading(); }

 private:
  struct Band;

  // Takes the next band, or all that is missing when it is drawn too early.
  void Upload() override;
  void UploadRows(const Picture& rows);
  void UploadStandIn();
  void LoadBand(std::shared_ptr<PngReader> reader);
  void Take(const Band& band);

  Resources _resources;
  // Empty once it has turned out damaged.
  std::string _file;
  bool _comesLate = false;
  bool _isLoading = false;
  // Only while the card takes them.
  const Picture* _nextRows = nullptr;
  int _rowsOnCard = 0;
  // Of the load that is under way.
  std::unique_ptr<Lifetime> _lifetime;
};

}  // namespace Engine
