#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/Routines/Routine.h"
#include "game/Setting/DocumentCopies.h"

// Asks the content server for a document, without holding up a frame.
namespace Tovra::DocumentCheck {

// Makes a document that has been parsed the one in use.
using Apply = std::function<void()>;
// Runs on a worker, and refuses a text by throwing.
using Reader = std::function<Apply(std::string_view text)>;

// Stores a new document and applies it. One that is refused is logged, and changes as little as no answer or
// the text that is in use already. Unless it is forced, it downloads only after a change of "Last-Modified".
Engine::Routine<> Run(DocumentCopies copies, std::string url, bool forceDownload, Reader read);

}  // namespace Tovra::DocumentCheck
