#pragma once

#include <arpa/inet.h>
#include <atomic>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace engine {

/// A web server on this machine for one test: the answer is the raw text that the function makes from the raw request.
/// An empty answer keeps the connection open and silent.
class LocalServer {
public:
    explicit LocalServer(std::function<std::string(const std::string& request)> answer) : _answer(std::move(answer)) {
        _socket = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        bind(_socket, reinterpret_cast<sockaddr*>(&address), sizeof(address));
        listen(_socket, 16);
        socklen_t size = sizeof(address);
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        _port = ntohs(address.sin_port);
        _thread = std::thread(&LocalServer::Serve, this);
    }
    ~LocalServer() {
        _isEnding = true;
        _thread.join();
        close(_socket);
    }

    std::string Url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(_port) + path; }
    /// Clients that hung up before they had an answer.
    int BrokenOff() const { return _brokenOff; }

private:
    void Serve() {
        std::vector<pollfd> sockets{{.fd = _socket, .events = POLLIN}};
        while (!_isEnding) {
            poll(sockets.data(), sockets.size(), 5);
            for (size_t i = sockets.size(); i-- > 1;) {
                if (sockets[i].revents && !Answer(sockets[i].fd)) {
                    close(sockets[i].fd);
                    sockets.erase(sockets.begin() + static_cast<ptrdiff_t>(i));
                }
            }
            if (sockets[0].revents) sockets.push_back({.fd = accept(_socket, nullptr, nullptr), .events = POLLIN});
        }
        for (size_t i = 1; i < sockets.size(); ++i) close(sockets[i].fd);
    }

    /// False when the connection is done with. The requests of these tests come in one piece.
    bool Answer(int connection) {
        char request[4096];
        const ssize_t size = recv(connection, request, sizeof(request), 0);
        if (size <= 0) {
            ++_brokenOff;
            return false;
        }
        const std::string answer = _answer(std::string(request, static_cast<size_t>(size)));
        if (answer.empty()) return true;
        send(connection, answer.data(), answer.size(), MSG_NOSIGNAL);
        return false;
    }

    std::function<std::string(const std::string& request)> _answer;
    int _socket;
    int _port;
    std::atomic<bool> _isEnding = false;
    std::atomic<int> _brokenOff = 0;
    std::thread _thread;
};

}  // namespace engine
