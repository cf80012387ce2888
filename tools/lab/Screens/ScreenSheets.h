#pragma once

#include <filesystem>
#include <string_view>

namespace Engine {
class HeadlessPlatform;
}

namespace Tools::Lab {

// Draws every screen whose name holds the filter at three shapes, with short and with the longest texts, into
// numbered sheets beside the file. Throws afterwards when a text left its place or a frame the safe area.
void WriteScreenSheets(Engine::HeadlessPlatform& platform, std::string_view filter, const std::filesystem::path& file);

}  // namespace Tools::Lab
