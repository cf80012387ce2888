#pragma once

namespace Tools::Lab {

// A club's server gets a web server in front of it, which its guests reach by number, and a neighbour on the
// same machine who passes calls on to it.
void VisitBehindAWebServer(int seed);

}  // namespace Tools::Lab
