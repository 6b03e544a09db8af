// Whether a server can go by the files that authors have written.
#pragma once
#include <string>
#include <vector>

#include "engine/files/folder.h"

namespace Backend {

// What players would suffer from, each fault with its file and, where it has one, its line.
std::vector<std::string> FindPackageFaults(const Engine::Folder& package);

}  // namespace Backend
