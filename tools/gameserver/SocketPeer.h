#pragma once
#include "engine/web/Wire.h"
#include "gameserver/Server.h"
#include <boost/beast/http/message.hpp>
#include <boost/beast/http/string_body.hpp>

namespace gameserver {

using Handshake = boost::beast::http::request<boost::beast::http::string_body>;

/// Serves one WebSocket until its connection ends.
boost::asio::awaitable<void> ServeSocket(boost::asio::io_context& context, engine::Wire wire, Handshake handshake,
                                         Request request, SocketRoute route);

}  // namespace gameserver
