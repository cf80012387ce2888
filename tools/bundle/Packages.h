#pragma once

#include <filesystem>

namespace Tools {

// Makes a package of each <Package> in the source folder's Packages.xml, from the layouts in the folder of
// its name and from the atlas "Skin-<name>" among the drawn ones, and writes them with their index. Whatever
// else the result folder held goes.
void BuildPackages(const std::filesystem::path& resultFolder, const std::filesystem::path& sourceFolder,
                   const std::filesystem::path& drawnFolder);

}  // namespace Tools
