#pragma once

#include <filesystem>
#include <span>
#include <string>

#include "engine/Graphics/Quality.h"

namespace Tools {

// Draws SVG files onto as few pages as hold them, and writes those with their index below the resource
// folder. The tables of families lie in the table folder. A drawing with data-atlas goes to the atlas of that
// name, and data-small="0.3" leaves a copy with so many of its pixels to a side, "NAME-Small", in this one.
// One with data-pixels="2" has so many times the usual pixels to a side, for what is shown enlarged, and one
// with data-large="2" has a copy of that kind, "NAME-Large", in the atlas "Large-ATLAS", for what is shown in
// small and in large.
void BuildAtlas(const std::filesystem::path& resourceFolder, const std::string& name, Engine::Quality quality,
                std::span<const std::filesystem::path> svgFiles, const std::filesystem::path& tableFolder);

}  // namespace Tools
