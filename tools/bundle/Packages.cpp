/*
 * Turns the entries of Packages.xml into one archive per entry, with an index beside them. For
 * each entry, Gather maps paths inside the archive to file contents, which are packed in memory;
 * size and hash are then taken from the packed bytes, the same ones that are written. The index is
 * written last, when it holds an entry for each package.
 */
#include "tools/bundle/Packages.h"

#include "engine/Core/Digests.h"
#include "engine/Core/Words.h"
#include "engine/Records/FieldList.h"
#include "engine/Records/Json.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/PackageIndex.h"
#include "engine/Storage/Resources.h"
#include "engine/Storage/XmlFile.h"

namespace Tools {
namespace {

using namespace Engine;

Archive::Files Gather(const std::string& name, const Resources& sources, const Resources& drawn) {
  Archive::Files files;
  for (const std::string& layout : sources.List(name))
    files["layouts/Packages/" + layout] = sources.Read(layout);
  for (const std::string& file : drawn.List("SpriteAtlases")) {
    // The slash and the dot bound the name, so that package "A" does not also take "Skin-AB.png".
    if (file.find("/Skin-" + name + '.') != file.npos) files[file] = drawn.Read(file);
  }
  return files;
}

}  // namespace

void BuildPackages(const std::filesystem::path& resultFolder, const std::filesystem::path& sourceFolder,
                   const std::filesystem::path& drawnFolder) {
  const Resources sources(sourceFolder);
  const XmlFile table("Packages.xml", sources.Read("Packages.xml"));
  // Comes after the table is read, so an exception there leaves the old results alone.
  for (const std::filesystem::path& old : Files::List(resultFolder)) std::filesystem::remove(old);
  std::filesystem::create_directories(resultFolder);

  PackageIndex index;
  for (const pugi::xml_node element : table.Root().children("Package")) {
    const std::string name = element.attribute("name").value();
    const std::string bytes = Archive::Pack(Gather(name, sources, Resources(drawnFolder)));
    PackageIndex::Package& package = index.Packages.emplace_back();
    // Pictures alone have none.
    package = {.Layout = sources.Has(name + "/Skin.xml") ? "Packages/" + name + "/Skin" : "",
               .Size = static_cast<std::int64_t>(bytes.size()),
               .Sha256 = Digests::Sha256(bytes)};
    std::string_view keys = element.attribute("keys").value();
    // A missing attribute reads as an empty text, which leaves the package without keys.
    for (auto key = TakeWord(keys); !key.empty(); key = TakeWord(keys)) package.Keys.emplace_back(key);
    Files::Write(resultFolder / package.FileName(), bytes);
  }
  Files::Write(resultFolder / PackageIndex::FileName, Json::Write(index));
}

}  // namespace Tools
