#pragma once

#include <string>
#include <string_view>

namespace Server {

// Whom an address belongs to, as far as that can be told. Behind one address may be a school, and whoever has
// a range of IPv6 addresses is one, too.
std::string NetworkOf(const std::string& address);

// One by which others can reach this machine, or it itself.
bool IsOwnAddress(std::string_view address);

// Also of the network of an address.
bool IsOfThisMachine(std::string_view address);

}  // namespace Server
