// Where a text stops being JSON, for those who have written it.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/error.h"

namespace Engine {

class Folder;

}  // namespace Engine

namespace Orvex {

class JsonValue;

// As in "line 12: Missing a comma or } after an object member". Empty for a sound text.
std::string FindJsonFault(std::string_view json);

// The paths of the JSON files in a folder and below it. What editors leave beside them is none.
std::vector<std::string> ListJsonFiles(const Engine::Folder& folder, const std::string& path = "");

// A file of the folder. What its author has to mend is told with its path, as in "assets/mails/hello.json, line 3: ...".
JsonValue ReadJsonFile(const Engine::Folder& folder, const std::string& path);

}  // namespace Orvex
