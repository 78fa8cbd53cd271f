#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

/// Looks up the addresses of a host. The system's own look-up may take long and cannot be cancelled, so it runs on a
/// thread of its own. If the answer is no longer needed, just destroy the HostLookup.
class HostLookup {
public:
    explicit HostLookup(const std::string& host);

    /// None while the look-up goes on; empty when the host has no address.
    std::optional<std::vector<std::string>> addresses() const;

private:
    struct Answer;
    std::shared_ptr<Answer> answer_;
};
