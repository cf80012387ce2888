#pragma once

#include <string>
#include <string_view>

// Where the content server has its documents. Each address is a new one, so that no cache on the way answers.
namespace Tovra::ContentAddresses {

// The empty group has the common document.
std::string Config(std::string_view group);
std::string Labels();
std::string Balance(std::string_view balanceKey);
// A package of art, or their index. A package never changes, so its address need not be a new one.
std::string Asset(std::string_view fileName);

}  // namespace Tovra::ContentAddresses
