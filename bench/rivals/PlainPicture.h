#pragma once

#include <string_view>

namespace Bench {

// Has libpng decode a picture whole, and gives it to the graphics card as it is.
void UploadPlainPicture(std::string_view png);

}  // namespace Bench
