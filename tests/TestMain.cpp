// Runs all tests, or those whose sources lie in one folder: tests --folder=engine/scene
#include <gtest/gtest.h>

#include <filesystem>
#include <string>

namespace {

// The tests' names joined as a filter for the framework.
std::string TestsIn(const std::string& folder) {
  std::string filter;
  const auto& all = *testing::UnitTest::GetInstance();
  for (int i = 0; i < all.total_test_suite_count(); ++i) {
    const auto& suite = *all.GetTestSuite(i);
    for (int j = 0; j < suite.total_test_count(); ++j) {
      const auto& test = *suite.GetTestInfo(j);
      const std::string file = test.file();
      const std::string parent = file.substr(0, file.rfind('/'));
      if (parent.ends_with("tests/" + folder)) filter += std::string(suite.name()) + "." + test.name() + ":";
    }
  }
  return filter.empty() ? "none" : filter;
}

}  // namespace

// The graphics driver keeps memory until the process ends.
extern "C" const char* __lsan_default_suppressions() { return "leak:_dri.so\nleak:libgallium\n"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
// Whatever ends the tests shows the way there, and so which of them it was.
extern "C" const char* __asan_default_options() { return "handle_abort=1"; }
extern "C" const char* __ubsan_default_options() { return "print_stacktrace=1"; }

int main(int argc, char** argv) {
  // From wherever an IDE starts them, they find the game's data.
  std::filesystem::current_path(std::filesystem::path(__FILE__).parent_path().parent_path());
  testing::InitGoogleTest(&argc, argv);
  const std::string option = "--folder=";
  for (int i = 1; i < argc; ++i) {
    const std::string argument = argv[i];
    if (argument.starts_with(option)) GTEST_FLAG_SET(filter, TestsIn(argument.substr(option.size())));
  }
  return RUN_ALL_TESTS();
}
