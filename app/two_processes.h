// The backend in one process, and clients in others: what --backend-only and --server ask for.
#pragma once
#include "app/options.h"
#include "backend/servers.h"
#include "engine/files/directories.h"
#include "net/runtime/configuration.h"

namespace Zal {

// Where the application's files are, as the command line says.
Engine::Directories DirectoriesFor(const Options& options);
// A backend for clients that were built with this one: the words that both must know stand in the clients'
// configuration.
Backend::Settings BackendSettings(const Engine::Directories& directories);

// Runs until the process is interrupted, and tells how clients find it.
int RunBackendAlone(const Options& options);
// With these a client plays on the backend that the command line names.
Engine::Ptr<OrvexNet::ConfigurationOverrides> SettingsOfOtherBackend(const Options& options);

}  // namespace Zal
