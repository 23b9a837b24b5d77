#pragma once

namespace engine {

/// Lets the system hand out memory in pieces of 2 MB instead of 4 KB, which halves the time that the game takes to
/// start, and helps a processor that draws the pictures. To be called before anything is loaded. Where the system can't
/// do it everything stays as it is. So much is asked for at once, on another thread: what each start needs.
void UseLargePages(int megabytesAhead);

}  // namespace engine
