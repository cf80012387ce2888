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

// Whether the number of an own address can mean this machine to somebody who calls from there. Other houses
// have machines with the numbers of closed networks, too.
bool MeansThisMachineTo(std::string_view caller, std::string_view ownAddress);

// Whether all that listens on that port of this machine, and something does, belongs to the system's services
// or to the user of this program, who could read its files anyway.
bool IsPortOfFriends(int port);

}  // namespace Server
