// Answers requests for "file://" addresses, so that files take the same way as what comes from the network.
#pragma once
#include "engine/web/web_client.h"

namespace Engine {

bool IsLocalFile(const WebRequest& request);
// Reads the file on the calling thread.
WebResponse ReadLocalFile(const WebRequest& request, const WebSettings& settings);

}  // namespace Engine
