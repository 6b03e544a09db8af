// Opens the player's browser for pages of the web that the game leads to.
#pragma once
#include <string>

namespace Zal {

// Addresses of any other kind are ignored, and told in the log.
void OpenInBrowser(const std::string& address);

// In the system's own window for files. Only folders are opened.
void OpenFolder(const std::string& path);

}  // namespace Zal
