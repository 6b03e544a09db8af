// What developers' menus write for people to read: files below the folder where the client keeps its own.
#pragma once
#include <string>

namespace Zal {

struct ExportedFiles {
  // Of a folder below it.
  static std::string PathOf(const std::string& folder);
  // The same over as many lines as the menus' column needs.
  static std::string LinesOf(const std::string& folder);
  // Shows it beside the game; the one above it while nothing has been written.
  static void Open(const std::string& folder);
  // Names of creatures and abilities may hold any letters. None leads into another folder.
  static std::string NameFor(std::string text);
  // Makes the folder, and replaces the file. Answers its path.
  static std::string Write(const std::string& folder, const std::string& name, const std::string& content);
};

}  // namespace Zal
