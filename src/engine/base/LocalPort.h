// Listens on a port for other programs on this machine.
#pragma once

#include <asio/ip/tcp.hpp>
#include <stdexcept>
#include <string>

struct PortError : std::runtime_error {
    using runtime_error::runtime_error;
};

// Port 0: any free port. Throws PortError with a message for the user when the port cannot be used.
inline void ListenOnLocalPort(asio::ip::tcp::acceptor& acceptor, int port) {
    const asio::ip::tcp::endpoint here(asio::ip::address_v4::loopback(), static_cast<asio::ip::port_type>(port));
    std::error_code error;
    acceptor.open(here.protocol());
    acceptor.set_option(asio::socket_base::reuse_address(true));  // connections of an earlier run may still be closing
    acceptor.bind(here, error);
    if (!error) acceptor.listen(asio::socket_base::max_listen_connections, error);
    if (error) throw PortError("Port " + std::to_string(port) + " cannot be used: " + error.message());
}
