#pragma once

#include <string>
#include <string_view>

// The address of a server of the game, below which its parts lie: what players type, and what an invitation
// carries that anybody may have written.
namespace Tovra::ServerAddress {

// In the form in which it is kept; empty for whatever is none. One without a beginning gets the safe one.
std::string Read(std::string_view text);
// The one on which others can listen in, for a text that leaves open which of the two is meant; or empty.
std::string ReadInTheOpen(std::string_view text);
// Others can listen in on the way there.
bool IsInTheOpen(std::string_view address);
// Whether both are spellings of one, as a phone's keyboard begins a name with a capital letter. No address is
// the same as none.
bool AreSame(std::string_view one, std::string_view other);
// The name of a machine that its own network has given, or empty: neither a number nor a name of the
// internet.
std::string NameInNetwork(std::string_view address);
// It leads to the machine of whoever opens it, whosever that is.
bool IsOfThisMachine(std::string_view address);

}  // namespace Tovra::ServerAddress
