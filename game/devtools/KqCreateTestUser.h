#pragma once
#include <string>

/// The number of a test account, saved between runs; 0 for none.
namespace KqCreateTestUser {
constexpr const char* EMAG_TEST_CREATE_TEST_USER = "EMAG_TEST_CREATE_TEST_USER";

int getTestUserIDOfInt();
std::string getTestUserIDOfString();  ///< empty if there is none
void setTestUserIDNext();
void SetTestUserIDFront();
}  // namespace KqCreateTestUser
