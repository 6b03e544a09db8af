// The names by which advertisers' networks are known to a platform, as their own files list them. For tools that prepare an
// application.
#pragma once
#include <string>
#include <vector>

namespace Engine {
class Folder;
}

namespace Zal {

// Of the folder's own JSON files that have "skad" in their path: {"Items": [{"skadnetwork_id": …}, …]}. Each name once, in the
// order of the files. A file that can't be read is logged, and the ones behind it aren't read.
std::vector<std::string> LoadAdNetworkIds(const Engine::Folder& folder);

}  // namespace Zal
