// For tests: a data manager over a package that holds what the test ships.
#pragma once
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

#include "data/manager/data_manager.h"
#include "engine/files/directories.h"
#include "engine/files/temporary_folder.h"
#include "engine/scene/world.h"

namespace Zal {

class DataManagerFixture : public testing::Test {
 protected:
  DataManagerFixture() {
    _world.Set(std::make_shared<Engine::Directories>(Engine::Directories::Below(_package.Path(), _package)));
  }

  // Adds a record: Ship("Recipe/fusion", R"({"$type": "Rec"})").
  void Ship(const std::string& path, const std::string& json) { Write(_package, path, json); }
  // To be called once all is shipped.
  DataManager& LoadPackage() {
    DataManager::Instance().InitializeLocalData(DataLoad::Full);
    return DataManager::Instance();
  }

  // Folder::Write would wait for the disk.
  static void Write(const Engine::Folder& folder, const std::string& path, const std::string& json) {
    const std::filesystem::path file = folder.PathOf("data/" + path + ".json");
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file) << json;
  }

  Engine::World _world;
  Engine::TemporaryFolder _package;
};

}  // namespace Zal
