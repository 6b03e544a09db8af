// Where the files are that ship with the program.
#pragma once
#include <string>

namespace Engine {

// The folder "assets" beside the running program, or beside a folder in which the program lies: whoever starts it may be
// anywhere. Throws FileError when there is none.
std::string PackagePath();

}  // namespace Engine
